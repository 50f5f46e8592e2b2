in float hazy;
uniform vec3 shade;
out vec4 result;

// Multiplied with what is there. Haze lies over the shadow, too.
void main() {
    result = vec4(mix(shade, vec3(1.0), hazy), 1.0);
}
