in vec4 surface;
uniform vec3 shade;
out vec4 result;

// Multiplied with what is there. Haze lies over the shadow, too.
void main() {
    result = vec4(mix(shade, vec3(1.0), surface.a), 1.0);
}
