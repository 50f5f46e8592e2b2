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
uniform float grey;
uniform float light;

out vec4 result;

// The edges of a small panel are squeezed in one direction only. Which copy of the picture is sharp enough goes by the
// other direction, or they would blur.
float copyOf(sampler2D image) {
    vec2 across = dFdx(texel) * vec2(textureSize(image, 0));
    vec2 up = dFdy(texel) * vec2(textureSize(image, 0));
    return 0.5 * log2(max(min(dot(across, across), dot(up, up)), 0.0001));
}

void main() {
    vec4 pixel = textureLod(picture, texel, copyOf(picture)) * color;
#ifdef MASKED
    pixel *= texture(mask, texel).a;
#endif
#ifdef CLIPPED
    vec4 inside = vec4(place - clipArea.xy, clipArea.zw - place) / clipSoftness;
    pixel *= clamp(min(min(inside.x, inside.y), min(inside.z, inside.w)), 0.0, 1.0);
#endif
    pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.30, 0.59, 0.11))), grey);

    // Colours are multiplied by alpha already; without alpha they only add.
    result = vec4(pixel.rgb, pixel.a * (1.0 - light));
}
