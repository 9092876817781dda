using System.Buffers.Binary;

namespace Dorvane.Bake.Sound;

/// <summary>Writes a tune, repeated several times, as a MIDI file.</summary>
public static class Midi
{
    private const int TicksInBeat = 960;

    // The first byte of an event, to which the channel is added.
    private const int NoteOff = 0x80;
    private const int NoteOn = 0x90;
    private const int ControlChange = 0xB0;
    private const int ProgramChange = 0xC0;

    // Numbers of controls.
    private const int Pan = 10;
    private const int Expression = 11;
    private const int Reverb = 91;

    private const int DrumChannel = 9;

    public static byte[] Write(Tune tune, int microsecondsInBeat, int rounds)
    {
        using var track = new MemoryStream();
        // The tempo: at tick 0, event FF 51 with three bytes.
        track.Write([0, 0xFF, 0x51, 3]);
        track.Write([(byte)(microsecondsInBeat >> 16), (byte)(microsecondsInBeat >> 8), (byte)microsecondsInBeat]);

        // At the same moment, notes end before others begin. Otherwise the end of a note would silence the next one of
        // the same pitch.
        var sorted = Events(tune, rounds).OrderBy(item => item.Tick).ThenBy(item => IsNoteOn(item.Bytes));
        var lastTick = 0;
        foreach (var (tick, bytes) in sorted)
        {
            WriteNumber(track, tick - lastTick);
            track.Write(bytes);
            lastTick = tick;
        }

        // The end of the track: event FF 2F without content.
        var endTick = ToTicks(rounds * tune.Length);
        WriteNumber(track, Math.Max(0, endTick - lastTick));
        track.Write([0xFF, 0x2F, 0]);

        // The file's head: its length, the format, the number of tracks, and the length of a beat.
        using var file = new MemoryStream();
        file.Write("MThd"u8);
        file.Write([0, 0, 0, 6]);
        file.Write([0, 0, 0, 1, TicksInBeat >> 8, TicksInBeat & 0xFF]);

        file.Write("MTrk"u8);
        Span<byte> size = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(size, (int)track.Length);
        file.Write(size);
        track.WriteTo(file);
        return file.ToArray();

        // The lower four bits are the channel.
        static bool IsNoteOn(byte[] bytes) => (bytes[0] & 0xF0) == NoteOn;
    }

    private static List<(int Tick, byte[] Bytes)> Events(Tune tune, int rounds)
    {
        var events = new List<(int Tick, byte[] Bytes)>();
        var channels = Channels(tune);
        foreach (var (player, channel) in channels)
        {
            if (player.IsDrum)
                continue;

            byte[] program = [(byte)(ProgramChange | channel), (byte)player.Program];
            events.Add((0, program));
            events.Add((0, Control(channel, Pan, player.Place)));
            events.Add((0, Control(channel, Reverb, player.Echo)));
        }

        for (var round = 0; round < rounds; round++)
            foreach (var note in tune.Notes)
            {
                var channel = channels[note.Player];
                var startBeat = round * tune.Length + note.Start;
                var start = ToTicks(startBeat);
                var end = ToTicks(startBeat + note.Length);
                events.Add((start, Message(NoteOn, channel, note.Pitch, note.Force)));
                events.Add((end, Message(NoteOff, channel, note.Pitch, 0)));
                if (note.Player.Swells)
                    events.AddRange(Swell(channel, start, end));
            }
        return events;
    }

    // Assigns a MIDI channel to each of the tune's instruments. All drums share channel 9.
    private static Dictionary<Player, int> Channels(Tune tune)
    {
        var channels = new Dictionary<Player, int>();
        var next = 0;
        foreach (var player in tune.Players)
        {
            if (player.IsDrum)
            {
                channels.Add(player, DrumChannel);
                continue;
            }

            channels.Add(player, next);
            next++;
            if (next == DrumChannel)
                next++;
        }
        return channels;
    }

    /// <summary>Makes a long note grow louder and fade again. A short note keeps the same loudness.</summary>
    private static List<(int, byte[])> Swell(int channel, int start, int end)
    {
        // Expression is the loudness from 0 to 127.
        const int steps = 12;
        const int usual = 112;
        const int quietest = 84;
        const int swelling = 40;
        var length = end - start;
        if (length < 2 * TicksInBeat)
            return [(start, Control(channel, Expression, usual))];

        var swell = new List<(int, byte[])>();
        for (var i = 0; i < steps; i++)
        {
            var tick = start + length * i / steps;
            var angle = Math.PI * (i + 0.5) / steps;
            var expression = quietest + (int)(swelling * Math.Sin(angle));
            swell.Add((tick, Control(channel, Expression, expression)));
        }
        return swell;
    }

    private static byte[] Control(int channel, int number, int value) =>
        Message(ControlChange, channel, number, value);

    /// <summary>Returns the bytes of an event with two values.</summary>
    /// <param name="kind">Such as <see cref="NoteOn"/>.</param>
    private static byte[] Message(int kind, int channel, int first, int second) =>
        [(byte)(kind | channel), (byte)first, (byte)second];

    private static int ToTicks(double beat) => (int)Math.Round(beat * TicksInBeat);

    /// <summary>Writes a number in groups of seven bits. All bytes except the last have the highest bit set.</summary>
    private static void WriteNumber(Stream track, int value)
    {
        for (var shift = 21; shift > 0; shift -= 7)
        {
            var remaining = value >> shift;
            if (remaining > 0)
                track.WriteByte((byte)(0x80 | (remaining & 0x7F)));
        }
        track.WriteByte((byte)(value & 0x7F));
    }
}
