using System.Buffers.Binary;

namespace Dorvane.Bake.Sound;

/// <summary>Writes a tune, repeated several times, as a MIDI file.</summary>
public static class Midi
{
    private const int TicksInBeat = 960;

    public static byte[] Write(Tune tune, int microsecondsInBeat, int rounds)
    {
        var events = new List<(int Tick, byte[] Bytes)>();
        var channels = Channels(tune);
        foreach (var (player, channel) in channels)
            if (!player.IsDrum)
                events.AddRange([
                    (0, [(byte)(0xC0 | channel), (byte)player.Program]),
                    (0, Control(channel, 10, player.Place)),
                    (0, Control(channel, 91, player.Echo)),
                ]);

        for (var round = 0; round < rounds; round++)
            foreach (var note in tune.Notes)
            {
                var channel = channels[note.Player];
                var start = Tick(round * tune.Length + note.Start);
                var end = Tick(round * tune.Length + note.Start + note.Length);
                events.Add((start, [(byte)(0x90 | channel), (byte)note.Pitch, (byte)note.Force]));
                events.Add((end, [(byte)(0x80 | channel), (byte)note.Pitch, 0]));
                if (note.Player.Swells)
                    events.AddRange(Swell(channel, start, end));
            }

        using var track = new MemoryStream();
        track.Write([
            0,
            0xFF,
            0x51,
            3,
            (byte)(microsecondsInBeat >> 16),
            (byte)(microsecondsInBeat >> 8),
            (byte)microsecondsInBeat,
        ]);
        var last = 0;
        // At the same moment, notes end before others begin. Otherwise the end of a note would silence the next one of
        // the same pitch.
        foreach (var (tick, bytes) in events.OrderBy(item => item.Tick).ThenBy(item => (item.Bytes[0] & 0xF0) == 0x90))
        {
            WriteLength(track, tick - last);
            track.Write(bytes);
            last = tick;
        }
        WriteLength(track, Math.Max(0, Tick(rounds * tune.Length) - last));
        track.Write([0xFF, 0x2F, 0]);

        using var file = new MemoryStream();
        file.Write("MThd"u8);
        file.Write([0, 0, 0, 6, 0, 0, 0, 1, TicksInBeat >> 8, TicksInBeat & 0xFF]);
        file.Write("MTrk"u8);
        Span<byte> size = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(size, (int)track.Length);
        file.Write(size);
        track.WriteTo(file);
        return file.ToArray();
    }

    // Assigns a MIDI channel to each of the tune's instruments. All drums share channel 9.
    private static Dictionary<Player, int> Channels(Tune tune)
    {
        var others = tune.Players.Where(player => !player.IsDrum).ToList();
        return tune.Players.ToDictionary(
            player => player,
            player =>
                player.IsDrum ? 9
                : others.IndexOf(player) is var number && number < 9 ? number
                : number + 1
        );
    }

    private static IEnumerable<(int, byte[])> Swell(int channel, int start, int end)
    {
        const int steps = 12;
        if (end - start < 2 * TicksInBeat)
            return [(start, Control(channel, 11, 112))];
        return Enumerable
            .Range(0, steps)
            .Select(i =>
                (
                    start + (end - start) * i / steps,
                    Control(channel, 11, 84 + (int)(40 * Math.Sin(Math.PI * (i + 0.5) / steps)))
                )
            );
    }

    private static byte[] Control(int channel, int number, int value) =>
        [(byte)(0xB0 | channel), (byte)number, (byte)value];

    private static int Tick(double beat) => (int)Math.Round(beat * TicksInBeat);

    private static void WriteLength(Stream track, int value)
    {
        for (var shift = 21; shift > 0; shift -= 7)
            if (value >> shift > 0)
                track.WriteByte((byte)(0x80 | value >> shift & 0x7F));
        track.WriteByte((byte)(value & 0x7F));
    }
}
