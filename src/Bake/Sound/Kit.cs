namespace Dorvane.Bake.Sound;

/// <summary>
/// The building blocks of sound effects. Pitches are notes such as "a4", or frequencies in hertz for sounds that glide.
/// </summary>
public static class Kit
{
    /// <summary>A struck bell, coin or glass: more shine makes it more metallic.</summary>
    /// <param name="ratio">Frequency of the metallic overtones, relative to the note.</param>
    public static Tone Bell(string note, double seconds, double shine = 1.2, double ratio = 3.5)
    {
        var hertz = Hertz(note);
        return Tone.Make(seconds, Ring).Fall(seconds).Rise(0.002);

        double Ring(double time)
        {
            // The metallic overtones distort the note, and fade before it does.
            var strength = shine * Math.Exp(-9 * time / seconds);
            var metal = strength * Math.Sin(Math.Tau * hertz * ratio * time);
            return Math.Sin(Math.Tau * hertz * time + metal);
        }
    }

    /// <summary>A wooden bar or block.</summary>
    public static Tone Wood(string note, double seconds)
    {
        var hertz = Hertz(note);
        return Tone.Make(seconds, Knock).Fall(seconds).Rise(0.0015);

        double Knock(double time)
        {
            var overtone = 0.35 * Math.Sin(Math.Tau * hertz * 3.93 * time);
            var fade = Math.Exp(-40 * time);
            return Math.Sin(Math.Tau * hertz * time) + overtone * fade;
        }
    }

    /// <summary>A plucked string.</summary>
    public static Tone Pluck(string note, double seconds)
    {
        // The time of one swing, in samples.
        var length = Band.Rate / Hertz(note);
        var chance = new Random(1);
        var swing = new double[(int)length];
        for (var i = 0; i < swing.Length; i++)
            swing[i] = chance.NextDouble();

        // Removes the constant part, which would never fade.
        var middle = swing.Average();
        for (var i = 0; i < swing.Length; i++)
            swing[i] -= middle;

        // The array has a whole number of samples. Each one is mixed with the next, by the fraction that is missing,
        // which makes the sound duller with every swing. It also shortens the swing by that fraction, so the pitch is
        // slightly higher than the note.
        var mix = Math.Clamp(length - swing.Length, 0.05, 0.95);
        var position = 0;
        return Tone.Make(seconds, _ => NextValue()).Soft(3000).Fall(seconds).Rise(0.002);

        // Each swing is a little weaker and duller than the one before.
        double NextValue()
        {
            var next = (position + 1) % swing.Length;
            var value = swing[position];
            var mixed = value * (1 - mix) + swing[next] * mix;
            swing[position] = 0.998 * mixed;
            position = next;
            return value;
        }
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
    /// <param name="peak">When the sound is the loudest, as a fraction of its time.</param>
    /// <param name="width">How far the noise spreads around the pitch.</param>
    public static Tone Rush(double from, double to, double seconds, double peak = 0.3, double width = 0.8, int seed = 1)
    {
        var chance = new Random(seed);
        var filter = new BandFilter(from, width);
        return Tone.Make(seconds, Blow);

        double Blow(double time)
        {
            // The pitch relative to its start: 1 at first, to / from at last.
            var progress = time / seconds;
            var glide = Math.Pow(to / from, progress);
            var noise = chance.NextDouble() * 2 - 1;
            return filter.Next(noise, glide) * LoudnessAt(progress);
        }

        // Swells until the peak, then fades.
        double LoudnessAt(double progress)
        {
            if (progress < peak)
                return progress / peak;

            var remaining = (1 - progress) / (1 - peak);
            return Math.Pow(remaining, 2);
        }
    }

    /// <summary>
    /// An animal's voice: a tone that glides, coloured by the shape of a mouth, whose resonance is at
    /// <paramref name="mouth"/> hertz.
    /// </summary>
    public static Tone Voice(double from, double to, double seconds, double mouth, double quiver = 0.02)
    {
        var phase = 0.0;
        return Tone.Make(seconds, Call);

        double Call(double time)
        {
            var progress = time / seconds;
            var glide = from * Math.Pow(to / from, progress);
            var hertz = glide * (1 + quiver * Math.Sin(Math.Tau * 6 * time));

            // The pitch changes all the time, so each sample adds its own part of a swing.
            phase += Math.Tau * hertz / Band.Rate;

            // The voice is loudest after about a third of its time.
            var swellProgress = Math.Pow(progress, 0.6);
            var swell = Math.Pow(Math.Sin(Math.PI * swellProgress), 0.8);
            return SumOvertones(hertz) * swell;
        }

        double SumOvertones(double hertz)
        {
            var sum = 0.0;
            for (var overtone = 1; overtone <= 14 && overtone * hertz < 9000; overtone++)
            {
                // Overtones near the mouth's resonance are the loudest.
                var distance = (overtone * hertz - mouth) / (0.25 * mouth);
                var loudness = 0.25 + 1 / (1 + Math.Pow(distance, 2));
                sum += Math.Sin(overtone * phase) / overtone * loudness;
            }
            return sum;
        }
    }

    /// <summary>Plays notes one after another, <paramref name="step"/> seconds apart.</summary>
    /// <param name="notes">Separated by spaces. For a sound without a pitch, each "-" plays it once.</param>
    public static Tone Row(string notes, double step, Func<string, Tone> sound)
    {
        var sounds = notes.Split(' ').Select((note, i) => sound(note).After(i * step));
        return Together(sounds);
    }

    /// <summary>Mixes several sounds into one.</summary>
    public static Tone Together(IEnumerable<Tone> sounds) => sounds.Aggregate(static (all, next) => all + next);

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
        var drops = new Tone[count];
        for (var i = 0; i < count; i++)
            drops[i] = Drop();
        return Together(drops);

        Tone Drop()
        {
            var note = names[chance.Next(names.Length)];
            var level = 0.4 + 0.6 * chance.NextDouble();
            var start = seconds * Math.Pow(chance.NextDouble(), 1.6);
            return (sound(note) * level).After(start);
        }
    }

    public static double Hertz(string note) => 440 * Math.Pow(2, (Hand.Pitch(note) - 69) / 12.0);

    /// <param name="haste">1 if the pitch changes steadily; above 1 it changes faster at the beginning.</param>
    private static Tone Sweep(double from, double to, double seconds, double haste)
    {
        var phase = 0.0;
        return Tone.Make(seconds, Swing);

        double Swing(double time)
        {
            // Falls from 1 to 0.
            var remaining = Math.Pow(1 - time / seconds, haste);
            var hertz = to + (from - to) * remaining;
            phase += Math.Tau / Band.Rate * hertz;
            return Math.Sin(phase);
        }
    }
}
