namespace Pimm.Engine.Audio.Synthesis;

/// <summary>Reverberation: eight delays that feed each other and grow darker.</summary>
internal static class Room
{
    private const float PreDelay = 0.014f;
    private const float LowCut = 180f; // bass in the reverberation is mud
    private const float Darkening = 0.2f;

    private static readonly int[] Delays = [1187, 1373, 1559, 1801, 2053, 2281, 2539, 2797];
    private static readonly int[] Diffusers = [241, 379, 557];

    /// <summary>Adds the answer of the room to what is sent into it.</summary>
    /// <param name="seconds">Until the answer has fallen by 60 dB.</param>
    public static void AddTo(StereoBuffer target, StereoBuffer sent, float seconds)
    {
        var start = (int)(PreDelay * AudioClip.Rate);
        var length = sent.Length + (int)(seconds * AudioClip.Rate);
        target.Reserve(start + length);
        var left = target.Left[start..];
        var right = target.Right[start..];

        // Small rooms have short ways too.
        var size = Math.Clamp(0.35f + 0.5f * seconds, 0.35f, 1f);
        var lines = Delays.Select(delay => new float[(int)(delay * size)]).ToArray();
        var gains = lines.Select(line => MathF.Pow(1e-3f, line.Length / (seconds * AudioClip.Rate))).ToArray();
        var places = new int[lines.Length];
        var dark = new float[lines.Length];
        var heard = new float[lines.Length];
        var leftInput = Diffuse(sent.Left, length, size);
        var rightInput = Diffuse(sent.Right, length, size);
        for (var i = 0; i < length; i++)
        {
            var sum = 0f;
            for (var n = 0; n < heard.Length; n++)
            {
                heard[n] = lines[n][places[n]];
                dark[n] += (1f - Darkening) * (heard[n] - dark[n]);
                sum += dark[n] * gains[n];
            }

            sum *= 2f / heard.Length;
            for (var n = 0; n < heard.Length; n++)
            {
                lines[n][places[n]] = dark[n] * gains[n] - sum + ((n & 1) == 0 ? leftInput[i] : rightInput[i]);
                places[n] = places[n] + 1 == lines[n].Length ? 0 : places[n] + 1;
            }

            left[i] += 0.5f * (heard[0] - heard[2] + heard[4] - heard[6]);
            right[i] += 0.5f * (heard[1] - heard[3] + heard[5] - heard[7]);
        }
    }

    private static float[] Diffuse(ReadOnlySpan<float> sent, int length, float size)
    {
        var input = new float[(length + Layer.Block - 1) / Layer.Block * Layer.Block];
        sent.CopyTo(input);
        new Filter(FilterKind.HighPass, 0.71f).Run(input, LowCut);
        foreach (var delay in Diffusers)
        {
            var line = new float[(int)(delay * size)];
            var place = 0;
            for (var i = 0; i < input.Length; i++)
            {
                var delayed = line[place];
                var entering = input[i] + 0.6f * delayed;
                line[place] = entering;
                input[i] = delayed - 0.6f * entering;
                place = place + 1 == line.Length ? 0 : place + 1;
            }
        }

        return input;
    }
}
