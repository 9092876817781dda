/*
 * Checks the exact byte layout of network commands against hex text written by hand. Each example
 * gives a command id, a filled command object and the frame it has to become. The test writes the
 * object through Wire, compares the result with the text, then reads the text back through
 * NetCmdHelper and writes that object again. Both directions are therefore held to the same text,
 * so a mistake shared by writer and reader still shows. The id has to be registered in
 * NetCmdMapping, since Wire looks up its type there.
 */
using System.Text.RegularExpressions;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Net.Commands;

/// <summary>Client and test servers share the command classes, so only bytes written by hand can reveal a wrong layout.</summary>
public class CommandBytesTests
{
    // In the hex text, 00*8 stands for eight zero bytes.
    public static TheoryData<NetCmdType, NetCmdBase, string> Examples => new()
    {
        { CMD_PLAYER_READY, new NetCmd(), "0400 0A 03" },
        {
            CMD_BULLET,
            new NetCmdBullet
            {
                BulletID = 0x0203, Degree = -2, LauncherType = 4, Energy = 100_000, ReboundCount = 3, LockFishID = 258, byCrazyMultiple = 5,
            },
            "1100 0B 03  0302 FEFF 04 A0860100 03 0201 05"
        },
        {
            CMD_CATCHED,
            new NetCmdCatched
            {
                BulletID = 1, Combo = 2, GoldNum = 3, TotalNum = 4, byCrazyMultiple = 5,
                Fishs =
                [
                    new NetFishCatched { CatchEvent = 1, FishID = 0x1122, nReward = 7 },
                    new NetFishCatched { CatchEvent = 4, FishID = 9, LightingFishID = 0x1122 },
                ],
            },
            "1F00 0D 03  0100 0200 03000000 04000000 05  01 2211 0700 0000  04 0900 0000 2211"
        },
        {
            CMD_CL_AccountLogon,
            new CL_Cmd_AccountLogon
            {
                AccountName = "Ann", PasswordCrc1 = 1, PasswordCrc3 = 0xFFFFFFFF, MacAddress = "雪",
                PlateFormID = 1, VersionID = 0x010203, PathCrc = 5, dwChannelID = 3,
            },
            "D100 01 01  4100 6E00 6E00 00*60  01000000 00000000 FFFFFFFF  EA96 00*112  01 03020100 05000000 03000000"
        },
        {
            CMD_LC_AccountOnlyID,
            new LC_Cmd_AccountOnlyID
            {
                dwUserID = 7, dwOnlyID = 8, GateIp = 0x0100007F, GatePort = 0x1F90, GameIp = 9, GamePort = 10, HallTimeOut = 11, LogonTypeID = 1,
            },
            "1D00 05 01  07000000 08000000 7F000001 901F 09000000 0A00 0B000000 01"
        },
        {
            CMD_CL_QQLogon,
            new CL_Cmd_QQLogon
            {
                PlateFormID = 1, VersionID = 2, PathCrc = 3, TokenInfo = { HandleSum = 1, Sum = 4, Array = [2, 0, (byte)'o', (byte)'k'] },
            },
            "8800 54 01  01 02000000 03000000 00*114  01 04000000  0200 6F6B"
        },
        {
            CMD_CHECK_FISH_POS,
            new NetCmdCheckFishPos
            {
                FishNum = 1,
                Fish = [new CheckFishPos { FishID = 2, Time = 1, Speed = -2, Pos = new(0.5f, 0, 4), Rot = new(0, 0, 0, 1) }],
            },
            "2C00 2F 03  0100  0200 0000803F 000000C0  0000003F 00000000 00008040  00*12 0000803F"
        },
        {
            CMD_LC_GetAllRoleGiffReward,
            new LC_Cmd_GetAllRoleGiffReward { States = 3, Sum = 2, Array = [5, 6] },
            "0F00 0C 16  03 0200  05000000 06000000"
        },
        {
            CMD_CL_SendMessage,
            new CL_Cmd_SendMessage { MessageColor = 0xFF00, StepNum = 2, StepSec = 5, MessageType = 5, MessageSize = 2, Message = "Hi" },
            "1500 04 1D  00000000 00FF0000 02 05 05 0200  4800 6900"
        },
        {
            CMD_LC_ChangeRoleRateValue,
            new LC_Cmd_ChangeRoleRateValue { RateValue = Bits(0, 9, 255), OpenRateIndex = 9 },
            "2500 44 09  01 02 00*29 80  09"
        },
        {
            CMD_LC_TrovStartVarnok,
            new LC_Trov_Cmd_Varnok { GameCount = 1, TypeImgID = [1, 2, 3, 4], StopPosition = -1, AddScore = -2 },
            "1800 13 2D  01000000 01020304 FFFFFFFF FEFFFFFFFFFFFFFF"
        },
        {
            // The fields of the base class come first, although the numbers of the derived class start at 0 again.
            CMD_LC_Trov_GetScoreMessage,
            new LC_Trov_GetScoreMessage
            {
                bGameType = 205, szNickName = ['A'], szGameName = ['B', 'C'], iGetScore = 1, usFishType = 2, GameStep = 3, AwardType = 4,
            },
            "5D00 15 2D  CD 4100 00*32 4200 4300 00*38 0100000000000000 0200  03 04"
        },
        {
            CMD_EXTRA_FILE_EX,
            new NetCmdFileRequest { Length = 11, Count = 0x8001, FileName = [0, 0, 0, 0, 0, 0, 16, 0, (byte)'a', (byte)'b', 0] },
            "1300 03 24  0B00 0180  00000000 00001000 6162 00"
        },
    };

    /// <summary>
    /// Every frame starts with its total length in two bytes, low byte first, then the low and the
    /// high byte of the id. In the CMD_BULLET example 1100 is 17: 4 bytes of header and 13 of
    /// fields. Numbers are also stored low byte first, so 100_000 (0x186A0) becomes A0860100 and
    /// the Degree of -2 becomes FEFF.
    /// </summary>
    [Theory, MemberData(nameof(Examples))]
    public void A_command_is_these_bytes(NetCmdType id, NetCmdBase cmd, string hex)
    {
        // The zeros are expanded before the spaces go, because a space ends the count: without it
        // "00*60  01000000" would read as a count of 6001000000. One byte is two hex digits, so
        // 00*29 turns into 58 zeros.
        hex = Regex.Replace(hex, @"00\*(\d+)", zeros => new string('0', 2 * int.Parse(zeros.Groups[1].Value))).Replace(" ", "");
        // Throws if an example has an odd number of digits or a character that is not hex.
        var expected = Convert.FromHexString(hex);

        // This also stores the id in the shared example object, which the writer needs.
        var bytes = Wire.Bytes(id, cmd);
        // Compared as text, so that a failure shows hex digits. Convert.ToHexString writes
        // capitals, so the examples must use capitals too.
        Assert.Equal(hex, Convert.ToHexString(bytes));

        // Fields that were not set are read as zeros, not as null. So the test compares the bytes after writing the command again.
        var read = NetCmdHelper.ByteToCmd(expected, 0, expected.Length);
        // The reader gets no type from the test. It has to find the class by the id in the frame,
        // and IsType accepts no derived or base class in its place.
        Assert.IsType(cmd.GetType(), read);
        Assert.Equal(expected, Wire.Bytes(id, read));
    }

    /// <summary>
    /// Builds a set of 256 states in which just the given indexes are on. Index n is bit n % 8 of
    /// byte n / 8: in the example with 0, 9 and 255, byte 0 is 01, byte 1 is 02 and byte 31 is 80,
    /// with 29 zero bytes between the last two.
    /// </summary>
    private static int256 Bits(params uint[] indexes)
    {
        var set = new int256();
        // SetBitStates changes the object it is given, so the same set collects all indexes.
        foreach (var index in indexes)
            int256Function.SetBitStates(set, index, true);
        return set;
    }
}
