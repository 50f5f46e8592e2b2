// One sun, light from sky and ground, a weak second light from the front, a soft rim.
uniform vec3 sun;       // towards it
uniform vec3 sunColor;
uniform vec3 skyColor;
uniform vec3 groundColor;
uniform vec3 towardsViewer;

const vec3 FILL = vec3(0.30, 0.28, 0.30);
const vec3 FILL_FROM = vec3(-0.30, 0.25, -0.92);

// What arrives in the shadow too. The sun stands behind the scene, so that shadows fall to where they are seen;
// the second light casts none and keeps the front sides clear and friendly.
vec3 inShadow(vec3 color, vec3 n) {
    vec3 ambient = mix(groundColor, skyColor, n.y * 0.5 + 0.5) * 0.60 + FILL * max(dot(n, FILL_FROM), 0.0);
    float away = 1.0 - max(dot(n, towardsViewer), 0.0);
    return color * ambient + skyColor * (away * away * away * away * 0.20);
}

vec3 fromSun(vec3 color, vec3 n) {
    // To the 64th. Without a graphics card, pow takes longer than the rest of a corner.
    float gloss = max(dot(n, normalize(towardsViewer + sun)), 0.0);
    gloss *= gloss;
    gloss *= gloss;
    gloss *= gloss;
    gloss *= gloss;
    gloss *= gloss;
    gloss *= gloss * 0.18;
    return color * sunColor * (max(dot(n, sun), 0.0) * 0.86) + gloss;
}

// The more a face turns away from the sun, the further it must keep off its own shadow.
vec3 awayFromItsShadow(vec3 position, vec3 n) {
    return position + n * mix(0.09, 0.015, max(dot(n, sun), 0.0));
}
