in vec2 texel;
uniform sampler2D picture;
out vec4 result;

void main() {
    result = vec4(texture(picture, texel).rgb, 1.0);
}
