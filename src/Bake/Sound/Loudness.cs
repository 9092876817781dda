namespace Dorvane.Bake.Sound;

/// <summary>Measures how loud a recording seems, in LUFS, which weights frequencies as the ear does.</summary>
public static class Loudness
{
    private const int Long = Band.Rate * 4 / 10;

    // An eighth of a second, as sound level meters use it for short sounds.
    private const int Short = Band.Rate / 8;

    /// <summary>
    /// Loudness of the whole recording without its pauses, for music. Negative infinity if it is silent.
    /// </summary>
    public static double Whole(float[][] channels)
    {
        var heard = Blocks(channels, Long).Where(power => Level(power) > -70).ToList();
        if (heard.Count == 0)
            return double.NegativeInfinity;

        // Blocks that are much quieter than the average count as pauses, too.
        var gate = Level(heard.Average()) - 10;
        return Level(heard.Where(power => Level(power) > gate).Average());
    }

    /// <summary>Loudness of the loudest moment, for effects.</summary>
    public static double Most(float[][] channels) => Level(Blocks(channels, Short).Max());

    public static double Peak(float[][] channels) => 20 * Math.Log10(channels.Max(samples => samples.Max(MathF.Abs)));

    public static float[][] Change(float[][] channels, double decibels)
    {
        var factor = (float)Math.Pow(10, decibels / 20);
        return [.. channels.Select(samples => samples.Select(value => value * factor).ToArray())];
    }

    /// <summary>Converts the power of a block to LUFS.</summary>
    private static double Level(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    /// <summary>
    /// Returns the power of each block of <paramref name="length"/> samples. A block begins every quarter of that.
    /// </summary>
    private static List<double> Blocks(float[][] channels, int length)
    {
        var weighted = channels.Select(Weigh).ToList();
        var blocks = new List<double>();

        // There is always one block, even if the recording is shorter than that.
        for (var start = 0; start == 0 || start + length <= channels[0].Length; start += length / 4)
        {
            var power = weighted.Sum(samples => PowerOf(samples.Skip(start).Take(length)));
            blocks.Add(power);
        }
        return blocks;

        double PowerOf(IEnumerable<double> block) => block.Sum(value => value * value) / length;
    }

    private static double[] Weigh(float[] samples) => ReduceLow(AmplifyHigh([.. samples]));

    /// <summary>Amplifies high notes in place, as the reflections of the head do.</summary>
    private static double[] AmplifyHigh(double[] samples)
    {
        const double q = 0.70718;
        const double high = 1.58486;
        const double middle = 1.25872;
        var k = Math.Tan(Math.PI * 1681.974 / Band.Rate);
        var a0 = 1 + k / q + k * k;
        return Filter(
            samples,
            b0: (high + middle * k / q + k * k) / a0,
            b1: 2 * (k * k - high) / a0,
            b2: (high - middle * k / q + k * k) / a0,
            a1: 2 * (k * k - 1) / a0,
            a2: (1 - k / q + k * k) / a0
        );
    }

    /// <summary>Reduces the lowest notes in place.</summary>
    private static double[] ReduceLow(double[] samples)
    {
        const double q = 0.5003270;
        var k = Math.Tan(Math.PI * 38.13547 / Band.Rate);
        var a0 = 1 + k / q + k * k;
        return Filter(samples, b0: 1, b1: -2, b2: 1, a1: 2 * (k * k - 1) / a0, a2: (1 - k / q + k * k) / a0);
    }

    /// <summary>Applies a second-order filter in place, with the usual names of its coefficients.</summary>
    private static double[] Filter(double[] samples, double b0, double b1, double b2, double a1, double a2)
    {
        // The last two inputs and outputs.
        var x1 = 0.0;
        var x2 = 0.0;
        var y1 = 0.0;
        var y2 = 0.0;
        for (var i = 0; i < samples.Length; i++)
        {
            var x = samples[i];
            var y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            x2 = x1;
            x1 = x;
            y2 = y1;
            y1 = y;
            samples[i] = y;
        }
        return samples;
    }
}
