in vec2 place;
in vec2 texel;
in vec4 color;

uniform sampler2D picture;
#ifdef MASKED
uniform sampler2D mask;
#endif
#ifdef CLIPPED
uniform vec4 clipArea; // left, bottom, right, top
uniform vec4 clipSoftness;
#endif

// Colours are multiplied by alpha already; without alpha they only add.
out vec4 result;

void main() {
    result = texture(picture, texel) * color;
#ifdef MASKED
    result *= texture(mask, texel).a;
#endif
#ifdef CLIPPED
    vec4 inside = vec4(place - clipArea.xy, clipArea.zw - place) / clipSoftness;
    result *= clamp(min(min(inside.x, inside.y), min(inside.z, inside.w)), 0.0, 1.0);
#endif
#ifdef GREY
    result.rgb = vec3(dot(result.rgb, vec3(0.30, 0.59, 0.11)));
#endif
#ifdef LIGHT
    result.a = 0.0;
#endif
}
