using Dorvane.Desktop.Sound;

namespace Dorvane.Desktop.Tests;

public class LimiterTests
{
    /// <summary>
    /// Plays one second each of a soft tone, of one that is much too loud, and of the soft one again.
    /// </summary>
    [Fact]
    public void A_soft_mix_grows_louder_and_a_loud_one_is_held_without_being_cut()
    {
        const int rate = 44_100;
        const float ceiling = 0.9f;
        var loudest = 0f;
        float[] Play(float volume)
        {
            var samples = new float[rate * 2];
            for (var i = 0; i < samples.Length; i++)
                samples[i] = volume * MathF.Sin(i / 2 * 440 * MathF.Tau / rate);
            for (var start = 0; start < samples.Length; start += 1024)
            {
                var part = samples.AsSpan(start, Math.Min(1024, samples.Length - start));
                Limiter.Limit(part, 2, rate, ref loudest);
            }
            return samples;
        }

        Assert.InRange(Play(0.05f).Max(), 0.15f, 0.2f);
        var loud = Play(4);
        Assert.InRange(loud.Max(), 0.85f, ceiling + 0.001f);
        // A clipped tone would stay at its highest value for many samples. One that is turned down only touches it.
        Assert.InRange(loud[rate..].Count(static sample => sample > 0.98f * ceiling), 1, rate / 10);
        Assert.InRange(Play(0.05f)[^rate..].Max(), 0.1f, 0.2f);
    }
}
