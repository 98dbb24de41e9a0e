namespace AshenBloom.Engine;

/// <summary>
/// Keeps heaps of loud sounds under a ceiling by turning the whole mix down around them, softly from the knee on.
/// The sound comes out one step late, so that the turning down is done when the peak arrives.
/// </summary>
internal sealed class Limiter
{
    public const float Ceiling = 0.93f, Knee = 0.7f;
    private const float Release = Mixer.Step / (0.15f * Mixer.Rate);

    private readonly float[] _held = new float[2 * Mixer.Step];
    private float _heldNeed = 1, _gain = 1;

    public float Gain => _gain;

    /// <summary>Takes the next step and puts the one before in its place.</summary>
    public void Next(float[] mix)
    {
        float peak = 0;
        foreach (float value in mix) peak = Math.Max(peak, Math.Abs(value));
        float need = peak <= Knee ? 1 : (Knee + (Ceiling - Knee) * (1 - MathF.Exp(-(peak - Knee) / (Ceiling - Knee)))) / peak;

        // Between two steps the gain fits both, so no sample on the straight line from one border to the next is too loud.
        float to = Math.Min(Math.Min(_heldNeed, need), _gain + Release);
        for (int i = 0; i < mix.Length; i++)
        {
            float value = _held[i] * (_gain + (to - _gain) * (i / 2) / Mixer.Step);
            _held[i] = mix[i];
            mix[i] = value;
        }
        (_gain, _heldNeed) = (to, need);
    }
}
