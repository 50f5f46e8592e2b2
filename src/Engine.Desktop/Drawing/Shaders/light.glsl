// One sun, light from sky and ground, a weak second light from the front, a soft rim.
uniform vec3 sun;       // towards it
uniform vec3 sunColor;
uniform vec3 skyColor;
uniform vec3 groundColor;
uniform vec3 towardsViewer;

const vec3 FILL = vec3(0.30, 0.28, 0.30);
const vec3 FILL_FROM = vec3(-0.30, 0.25, -0.92);

vec3 lighted(vec3 color, vec3 n, float arriving) {
    // The sun stands behind the scene, so that shadows fall to where they are seen.
    // The second light casts none and keeps the front sides clear and friendly.
    vec3 ambient = mix(groundColor, skyColor, n.y * 0.5 + 0.5) * 0.60 + FILL * max(dot(n, FILL_FROM), 0.0);
    vec3 direct = sunColor * max(dot(n, sun), 0.0) * arriving * 0.86;
    float away = 1.0 - max(dot(n, towardsViewer), 0.0);
    float rim = away * away * away * away * 0.20;
    float gloss = pow(max(dot(n, normalize(towardsViewer + sun)), 0.0), 64.0) * 0.18 * arriving;
    return color * (ambient + direct) + rim * skyColor + gloss;
}
