in vec4 surface;
in vec4 facing;
#if defined(SHADOWS) || defined(RICH)
in vec3 position;
#endif
#ifdef RICH
in vec4 rich;
uniform sampler2D picture;
uniform vec2 pictureOffset;
#endif
uniform vec3 hazeColor;
out vec4 result;

#ifdef SHADOWS
uniform mat4 sunView;
uniform sampler2D shadowMap;
uniform float shadowBias;

// Weights of four texels in a row for a place between the middle two: a smooth hill (cubic B-spline).
vec4 weights(float part) {
    vec2 near = vec2(1.0 - part, part);
    vec2 outer = near * near * near / 6.0;
    vec2 inner = 2.0 / 3.0 - near.yx * near.yx * (1.0 - near.yx * 0.5);
    return vec4(outer.x, inner, outer.y);
}

// How much of the sun arrives: 4 x 4 texels, weighted by their distance. So the border is one soft ramp, without
// steps, even with a small map.
float sunArriving(vec3 n, float towardsSun) {
    // The more a face turns away, the further it must keep off its own shadow.
    vec3 start = position + n * mix(0.09, 0.015, towardsSun);
    vec3 place = (sunView * vec4(start, 1.0)).xyz * 0.5 + 0.5;
    if (any(greaterThan(abs(place.xy - 0.5), vec2(0.495)))) return 1.0;
    vec2 size = vec2(textureSize(shadowMap, 0));
    vec2 texel = place.xy * size - 0.5;
    vec4 columns = weights(fract(texel.x));
    vec4 rows = weights(fract(texel.y));
    float depth = place.z - shadowBias;
#ifdef GL_ARB_texture_gather
    // Four texels at a time, from the lower left of each block: (0,1) (1,1) (1,0) (0,0).
    vec2 corner = floor(texel) / size;
    vec2 step1 = 1.0 / size;
    vec4 a = step(vec4(depth), textureGather(shadowMap, corner));
    vec4 b = step(vec4(depth), textureGather(shadowMap, corner + vec2(2.0, 0.0) * step1));
    vec4 c = step(vec4(depth), textureGather(shadowMap, corner + vec2(0.0, 2.0) * step1));
    vec4 d = step(vec4(depth), textureGather(shadowMap, corner + vec2(2.0, 2.0) * step1));
    return dot(columns, rows.x * vec4(a.wz, b.wz) + rows.y * vec4(a.xy, b.xy) + rows.z * vec4(c.wz, d.wz) + rows.w * vec4(c.xy, d.xy));
#else
    ivec2 base = ivec2(floor(texel)) - 1;
    float light = 0.0;
    for (int y = 0; y < 4; y++) {
        for (int x = 0; x < 4; x++) {
            light += columns[x] * rows[y] * step(depth, texelFetch(shadowMap, base + ivec2(x, y), 0).r);
        }
    }
    return light;
#endif
}
#endif

#ifdef RICH
// Crumbles in patches of about a tenth of a unit.
float crumb(vec3 place) {
    vec3 cell = floor(place * 9.0);
    return fract(sin(dot(cell, vec3(12.99, 78.23, 37.72))) * 43758.55);
}
#endif

void main() {
    vec3 color = surface.rgb;
    float alpha = 1.0;
#ifdef RICH
    vec4 texel = texture(picture, rich.xy + pictureOffset);
    alpha = texel.a * rich.z;
    if (alpha < 0.004 || rich.w > crumb(position)) discard;
    color *= texel.rgb / max(texel.a, 0.004);
#endif
#ifndef CORNERS
    vec3 n = normalize(facing.xyz);
    float arriving = 1.0;
#ifdef SHADOWS
    float towardsSun = max(dot(n, sun), 0.0);
    arriving = towardsSun > 0.0 ? sunArriving(n, towardsSun) : 1.0;
#endif
    color = mix(lighted(color, n, arriving), color, surface.a);
#endif
    result = vec4(mix(color, hazeColor, facing.w), alpha);
}
