namespace Dorvane.Bake.Sound;

/// <summary>
/// The building blocks of sound effects. Pitches are notes such as "a4", or frequencies in hertz for sounds that glide.
/// </summary>
public static class Kit
{
    /// <summary>A struck bell, coin or glass: more shine makes it more metallic.</summary>
    public static Tone Bell(string note, double seconds, double shine = 1.2, double ratio = 3.5)
    {
        var hertz = Hertz(note);
        return Tone.Make(seconds, t =>
                Math.Sin(
                    Math.Tau * hertz * t + shine * Math.Exp(-9 * t / seconds) * Math.Sin(Math.Tau * hertz * ratio * t)
                )
            )
            .Fall(seconds)
            .Rise(0.002);
    }

    /// <summary>A wooden bar or block.</summary>
    public static Tone Wood(string note, double seconds)
    {
        var hertz = Hertz(note);
        return Tone.Make(seconds, t =>
                Math.Sin(Math.Tau * hertz * t) + 0.35 * Math.Sin(Math.Tau * hertz * 3.93 * t) * Math.Exp(-40 * t)
            )
            .Fall(seconds)
            .Rise(0.0015);
    }

    /// <summary>A plucked string.</summary>
    public static Tone Pluck(string note, double seconds)
    {
        var length = Band.Rate / Hertz(note);
        var chance = new Random(1);
        var line = Enumerable.Range(0, (int)length).Select(_ => chance.NextDouble()).ToArray();
        // Removes the constant part, which would never fade.
        var middle = line.Average();
        line = [.. line.Select(value => value - middle)];
        // The string is a whole number of samples long. The way its ends are mixed makes up for the missing fraction,
        // so that the pitch is right.
        var place = 0;
        var mix = Math.Clamp(length - line.Length, 0.05, 0.95);
        return Tone.Make(seconds, _ =>
            {
                var next = (place + 1) % line.Length;
                var value = line[place];
                line[place] = 0.998 * (line[place] * (1 - mix) + line[next] * mix);
                place = next;
                return value;
            })
            .Soft(3000)
            .Fall(seconds)
            .Rise(0.002);
    }

    /// <summary>
    /// A pure tone whose pitch glides and which fades: a bubble if the pitch rises, a drop or a drum if it falls.
    /// </summary>
    public static Tone Glide(double from, double to, double seconds, double haste = 1) =>
        Sweep(from, to, seconds, haste).Fall(seconds * 1.2).Rise(0.003);

    /// <summary>
    /// A pure tone whose pitch glides, like <see cref="Glide"/>, but which doesn't fade: a rocket on its way up, or a
    /// bomb on its way down.
    /// </summary>
    public static Tone Whistle(double from, double to, double seconds) => Sweep(from, to, seconds, 1).Rise(seconds / 2);

    /// <summary>Air or water rushing past: noise around a pitch that glides, swelling and fading.</summary>
    public static Tone Rush(double from, double to, double seconds, double peak = 0.3, double width = 0.8, int seed = 1)
    {
        var chance = new Random(seed);
        double low = 0,
            band = 0;
        return Tone.Make(seconds, t =>
        {
            var part = t / seconds;
            var f = 2 * Math.Sin(Math.PI * from * Math.Pow(to / from, part) / Band.Rate);
            low += f * band;
            band += f * (chance.NextDouble() * 2 - 1 - low - width * band);
            return band * (part < peak ? part / peak : Math.Pow((1 - part) / (1 - peak), 2));
        });
    }

    /// <summary>
    /// An animal's voice: a tone that glides, coloured by the shape of a mouth, whose resonance is at
    /// <paramref name="mouth"/> hertz.
    /// </summary>
    public static Tone Voice(double from, double to, double seconds, double mouth, double quiver = 0.02)
    {
        var phase = 0.0;
        return Tone.Make(seconds, t =>
        {
            var part = t / seconds;
            var hertz = from * Math.Pow(to / from, part) * (1 + quiver * Math.Sin(Math.Tau * 6 * t));
            phase += Math.Tau * hertz / Band.Rate;
            var value = 0.0;
            for (var over = 1; over <= 14 && over * hertz < 9000; over++)
                value +=
                    Math.Sin(over * phase)
                    / over
                    * (0.25 + 1 / (1 + Math.Pow((over * hertz - mouth) / (0.25 * mouth), 2)));
            return value * Math.Pow(Math.Sin(Math.PI * Math.Pow(part, 0.6)), 0.8);
        });
    }

    /// <summary>Plays notes one after another, <paramref name="step"/> seconds apart.</summary>
    public static Tone Row(string notes, double step, Func<string, Tone> sound) =>
        notes.Split(' ').Select((note, i) => sound(note).After(i * step)).Aggregate((all, one) => all + one);

    /// <summary>Plays notes as a chord, almost at the same moment.</summary>
    public static Tone Chord(string notes, Func<string, Tone> sound) => Row(notes, 0.012, sound);

    /// <summary>
    /// Plays <paramref name="count"/> notes, chosen at random, at random moments: more at the beginning than at the
    /// end.
    /// </summary>
    public static Tone Shower(int count, double seconds, string notes, Func<string, Tone> sound)
    {
        var chance = new Random(count);
        var names = notes.Split(' ');
        return Enumerable
            .Range(0, count)
            .Select(_ =>
                (sound(names[chance.Next(names.Length)]) * (0.4 + 0.6 * chance.NextDouble())).After(
                    seconds * Math.Pow(chance.NextDouble(), 1.6)
                )
            )
            .Aggregate((all, one) => all + one);
    }

    public static double Hertz(string note) => 440 * Math.Pow(2, (Hand.Pitch(note) - 69) / 12.0);

    private static Tone Sweep(double from, double to, double seconds, double haste)
    {
        var phase = 0.0;
        return Tone.Make(seconds, t =>
            Math.Sin(phase += Math.Tau / Band.Rate * (to + (from - to) * Math.Pow(1 - t / seconds, haste)))
        );
    }
}
