in vec2 texel;
uniform sampler2D picture;
out vec4 result;

void main() {
#ifdef EXACT
    result = vec4(texelFetch(picture, ivec2(gl_FragCoord.xy), 0).rgb, 1.0);
#else
    result = vec4(texture(picture, texel).rgb, 1.0);
#endif
}
