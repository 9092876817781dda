/*
 * Times the first set-up of the command registry, then one catch command turned into bytes and
 * back, by NetCmdHelper and by code with fixed offsets. The two writers must agree byte for byte
 * before anything is timed, otherwise the result is a message instead of figures. Write and Read
 * share one layout, 17 bytes and then 7 for each fish, so a change to one needs the same change in
 * the other.
 */
using System.Diagnostics;
using Dorvane.Client.Net.Commands;
using static System.Buffers.Binary.BinaryPrimitives;

namespace Dorvane.Bench;

/// <summary>
/// Compares the general code that reads and writes commands by their layout with code written by hand for a single
/// command.
/// </summary>
public static class CommandBench
{
    public static string Registry()
    {
        // The figure shows a cold start only while nothing earlier in the process has used
        // NetCmdMapping.
        var start = Stopwatch.GetTimestamp();
        var isComplete = NetCmdMapping.GlobalInit();
        var milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        return $"{milliseconds:0} ms for {NetCmdMapping.GetMapCount()} commands{(isComplete ? "" : ", INCOMPLETE")}";
    }

    public static string Catch()
    {
        var cmd = new NetCmdCatched
        {
            BulletID = 0x0105,
            Combo = 3,
            GoldNum = 70_000,
            TotalNum = 90_000,
            byCrazyMultiple = 2,
        };
        cmd.SetCmdType(NetCmdType.CMD_CATCHED);
        cmd.Fishs = new NetFishCatched[20];
        for (var i = 0; i < cmd.Fishs.Length; i++)
            cmd.Fishs[i] = new() { CatchEvent = 1, FishID = (ushort)(i + 1), nReward = 7, LightingFishID = 9 };

        var bytes = Write(cmd);
        var isWrittenAlike = bytes.AsSpan().SequenceEqual(NetCmdHelper.CmdToBytes(cmd, 0));
        // Write takes the length from its array and not from CmdSize, so this round trip checks
        // the other fields that Read fills.
        var isReadAlike = Write(Read(bytes)).AsSpan().SequenceEqual(bytes);
        if (!isWrittenAlike || !isReadAlike)
            return "the two ways differ";

        // The order fixes the indices below: 0 and 1 write, 2 and 3 read, with the general way
        // first in each pair.
        var times = Timing.Compare(
            () => NetCmdHelper.CmdToBytes(cmd, 0),
            () => Write(cmd),
            () => NetCmdHelper.ByteToCmd(bytes, 0, bytes.Length),
            () => Read(bytes)
        );
        // Above 1 means that the general way is slower: 300 ns against 100 ns gives 3.0.
        var writeRatio = times[0] / times[1];
        var readRatio = times[2] / times[3];
        return $"written in {times[0]:0} ns, {writeRatio:0.0} x by hand; "
            + $"read in {times[2]:0} ns, {readRatio:0.0} x by hand";
    }

    private static byte[] Write(NetCmdCatched cmd)
    {
        // 20 fish give 17 + 20 * 7 = 157 bytes. Fishs must not be null here.
        var bytes = new byte[17 + cmd.Fishs!.Length * 7];
        Span<byte> to = bytes;
        WriteUInt16LittleEndian(to, (ushort)bytes.Length);
        to[2] = cmd.SubCmdType;
        to[3] = cmd.CmdType;
        WriteUInt16LittleEndian(to[4..], cmd.BulletID);
        WriteUInt16LittleEndian(to[6..], cmd.Combo);
        WriteUInt32LittleEndian(to[8..], cmd.GoldNum);
        WriteUInt32LittleEndian(to[12..], cmd.TotalNum);
        to[16] = cmd.byCrazyMultiple;
        to = to[17..];
        foreach (var fish in cmd.Fishs)
        {
            to[0] = fish.CatchEvent;
            WriteUInt16LittleEndian(to[1..], fish.FishID);
            WriteUInt16LittleEndian(to[3..], fish.nReward);
            WriteUInt16LittleEndian(to[5..], fish.LightingFishID);
            to = to[7..];
        }
        return bytes;
    }

    private static NetCmdCatched Read(ReadOnlySpan<byte> from)
    {
        // The number of fish follows from the length alone: (157 - 17) / 7 = 20. Fewer than 17
        // bytes make the slices or indices throw.
        var cmd = new NetCmdCatched
        {
            CmdSize = ReadUInt16LittleEndian(from),
            SubCmdType = from[2],
            CmdType = from[3],
            BulletID = ReadUInt16LittleEndian(from[4..]),
            Combo = ReadUInt16LittleEndian(from[6..]),
            GoldNum = ReadUInt32LittleEndian(from[8..]),
            TotalNum = ReadUInt32LittleEndian(from[12..]),
            byCrazyMultiple = from[16],
            Fishs = new NetFishCatched[(from.Length - 17) / 7],
        };
        from = from[17..];
        for (var i = 0; i < cmd.Fishs.Length; i++)
        {
            cmd.Fishs[i] = new NetFishCatched
            {
                CatchEvent = from[0],
                FishID = ReadUInt16LittleEndian(from[1..]),
                nReward = ReadUInt16LittleEndian(from[3..]),
                LightingFishID = ReadUInt16LittleEndian(from[5..]),
            };
            // After the last fish this leaves an empty span, which is still a valid slice.
            from = from[7..];
        }
        return cmd;
    }
}
