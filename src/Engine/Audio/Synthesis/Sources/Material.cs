namespace Pimm.Engine.Audio.Synthesis.Sources;

/// <summary>How a body rings when it is struck: its partials as multiples of the pitch, their levels, and how long each lasts beside the first.</summary>
internal sealed record Material(params Partial[] Partials)
{
    public static readonly IReadOnlyDictionary<string, Material> All = new Dictionary<string, Material>
    {
        ["wood"] = new(new(1f, 1f, 1f), new(2.57f, 0.5f, 0.5f), new(4.21f, 0.28f, 0.3f), new(6.13f, 0.14f, 0.2f)),
        ["bar"] = new(new(1f, 1f, 1f), new(3.98f, 0.2f, 0.3f), new(9.9f, 0.06f, 0.12f)),
        ["chime"] = new(new(1f, 1f, 1f), new(2.756f, 0.38f, 0.55f), new(5.404f, 0.16f, 0.3f), new(8.933f, 0.06f, 0.15f)),
        ["tine"] = new(new(1f, 1f, 1f), new(2.01f, 0.12f, 0.6f), new(6.27f, 0.12f, 0.16f), new(11.4f, 0.04f, 0.07f)),
        ["bell"] = new(
            new(0.5f, 0.35f, 1f), new(1f, 1f, 0.8f), new(1.19f, 0.45f, 0.65f), new(1.5f, 0.25f, 0.5f),
            new(2.01f, 0.5f, 0.45f), new(2.66f, 0.2f, 0.3f), new(3.01f, 0.22f, 0.25f), new(4.17f, 0.14f, 0.18f)),
        ["metal"] = new(
            new(1f, 0.8f, 1f), new(1.47f, 0.7f, 0.9f), new(2.09f, 0.75f, 0.75f), new(2.56f, 0.5f, 0.7f),
            new(3.39f, 0.5f, 0.5f), new(4.08f, 0.35f, 0.45f), new(5.43f, 0.3f, 0.3f), new(6.79f, 0.2f, 0.22f)),
        ["glass"] = new(new(1f, 1f, 1f), new(2.32f, 0.5f, 0.7f), new(4.25f, 0.35f, 0.45f), new(6.63f, 0.2f, 0.3f), new(9.38f, 0.1f, 0.2f)),
        ["skin"] = new(
            new(1f, 1f, 1f), new(1.59f, 0.6f, 0.6f), new(2.14f, 0.4f, 0.45f), new(2.3f, 0.3f, 0.4f),
            new(2.92f, 0.22f, 0.3f), new(3.6f, 0.14f, 0.22f)),
    };
}

internal readonly record struct Partial(float Ratio, float Level, float Life);
