in vec2 place;
in vec2 texel;
in vec4 color;

uniform sampler2D picture;
uniform sampler2D mask;
uniform vec4 clipArea; // middle and half size
uniform vec2 clipSoftness;
uniform float grey;
uniform float light;

out vec4 result;

void main() {
    vec4 pixel = texture(picture, texel) * color;
    pixel *= texture(mask, texel).a;
    vec2 inside = (clipArea.zw - abs(place - clipArea.xy)) / clipSoftness;
    pixel *= clamp(min(inside.x, inside.y), 0.0, 1.0);
    pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.30, 0.59, 0.11))), grey);

    // Colours are multiplied by alpha already; without alpha they only add.
    result = vec4(pixel.rgb, pixel.a * (1.0 - light));
}
