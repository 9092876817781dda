/*
 * Pins down the rules by which commands are laid out in bytes and read back: fixed text fields,
 * missing values, variable tails, sizes, and the order of numbered fields. Most tests use one of
 * two helpers: Again sends a command through writer and reader, while Read puts a header before a
 * raw body and gives it to the reader alone. Small command classes at the end break or stretch one
 * layout rule each. A RunningClient on a HeadlessHost lives as long as each test, and the host
 * collects the lines that the reader logs.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Headless;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Net.Commands;

public sealed class LayoutTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each case, so Lines holds only what the current case
    /// caused.
    /// </summary>
    private readonly HeadlessHost m_Host = new();
    private readonly RunningClient m_Client;

    public LayoutTests() => m_Client = new RunningClient(m_Host);

    public void Dispose() => m_Client.Dispose();

    /// <summary>
    /// The first text has 19 units and arrives with 17, the last two being cut off. Half a
    /// surrogate pair has to survive, so units are copied without checking them as text. Reading
    /// stops at the first zero, and null arrives as an empty text.
    /// </summary>
    [Theory]
    [InlineData("0123456789abcdefXYZ", "0123456789abcdefX")] // a text that fills its field has no terminating zero
    [InlineData("half a pair: \uD83D", "half a pair: \uD83D")]
    [InlineData("ab\0cd", "ab")]
    [InlineData("", "")]
    [InlineData(null, "")]
    public void A_text_in_a_field_of_17_units(string? sent, string arrived) =>
        Assert.Equal(arrived, Again(CMD_CL_ChangeRoleNickName, new CL_Cmd_ChangeRoleNickName { NickName = sent! }).NickName);

    [Fact]
    public void What_the_sender_leaves_out_is_zero()
    {
        // The field holds four elements. One is given, one is null and two are missing; the last
        // three arrive as objects full of zeros.
        var list = Again(CMD_LC_MonthList, new LC_Cmd_MonthList { MonthInfo = [new tagMonthRoleInfo { Score = 5 }, null!] });
        Assert.Equal([5u, 0, 0, 0], list.MonthInfo.Select(info => info.Score));

        // Two of 24 bytes are given, and the banker is null. TableResultIndex must still arrive as
        // 3, which shows that the gaps were filled and later fields kept their places.
        var table = Again(CMD_LC_DialRoleJoinTable, new LC_Cmd_DialRoleJoinTable { TableAreaData = [1, 2], TableBankerInfo = null!, TableResultIndex = 3 });
        Assert.Equal([1, 2, .. new byte[22]], table.TableAreaData);
        Assert.Equal(("", 3), (table.TableBankerInfo.NickName, table.TableResultIndex));
    }

    /// <summary>The commands of the three games with a banker are similar, so their differences are easily mixed up.</summary>
    [Theory]
    [InlineData(CMD_LC_RoleJoinTable, 1083), InlineData(CMD_LC_DialRoleJoinTable, 1150), InlineData(CMD_LC_CarRoleJoinTable, 877)]
    [InlineData(CMD_LC_TableJoinEnd, 288), InlineData(CMD_LC_DialTableJoinEnd, 259), InlineData(CMD_LC_CarTableJoinEnd, 218)]
    [InlineData(CMD_LC_GetNormalSeatInfo, 366), InlineData(CMD_LC_CarRoleBeLeaveVipSeat, 51), InlineData(CMD_CL_RoleLeaveVipSeat, 8), InlineData(CMD_CL_DialRoleLeaveVipSeat, 4)]
    public void A_table_s_command_has_its_size(NetCmdType id, int size) => Assert.Equal(size, NetCmdMapping.GetTypeInfo(id)!.StructSize);

    /// <summary>
    /// Each size is that of the frame with an empty tail, header included, and element is the size
    /// of one tail element. For CMD_CATCHED, tails of 0, 7 and 14 bytes are read and the other
    /// lengths up to 14 are refused. The body is all zeros, so the length of the frame decides, not
    /// a count stored in a field.
    /// </summary>
    [Theory]
    [InlineData(CMD_CATCHED, 17, 7)]
    [InlineData(CMD_CL_SendMessage, 17, 2)]
    [InlineData(CMD_LC_GetAllRoleGiffReward, 7, 4)]
    public void A_tail_holds_whole_elements(NetCmdType id, int size, int element)
    {
        for (var tail = 0; tail <= 2 * element; tail++)
            Assert.Equal(tail % element == 0, Read(id, new byte[size - 4 + tail]) is not null);
    }

    [Fact]
    public void An_empty_tail_is_absent()
    {
        // 13 bytes of body and 4 of header make 17, the size without a tail.
        Assert.Null(((NetCmdCatched)Read(CMD_CATCHED, new byte[13])!).Fishs);
        Assert.Null(((CL_Cmd_SendMessage)Read(CMD_CL_SendMessage, new byte[13])!).Message);
    }

    [Fact]
    public void Bytes_behind_a_command_are_ignored_and_every_bool_but_zero_is_true()
    {
        // Result takes the first byte, 0xFF; the other three lie behind the command.
        var cmd = (LC_Cmd_AccountResetAccount)Read(CMD_LC_AccountResetAccount, [0xFF, 1, 2, 3])!;
        // Compares with true instead of testing a condition, because a bool that kept the raw byte
        // 0xFF would pass as a condition and yet can differ from true.
        Assert.Equal([true], new[] { cmd.Result });
    }

    [Theory]
    [InlineData(CMD_SKILL_LOCK_REQUEST, "未注册的命令：CMD_SKILL_LOCK_REQUEST")]
    [InlineData(CMD_BULLET, "命令大小与结构体大小不匹配：4 : 17 :CMD_BULLET")]
    [InlineData(CMD_MAX, null)]
    public void A_frame_that_is_no_command_gives_nothing(NetCmdType id, string? logged)
    {
        // The frame is a bare header of 4 bytes, which is why the message for CMD_BULLET says 4
        // against 17.
        Assert.Null(Read(id, []));
        // SingleOrDefault throws if there are several lines, so one refusal may log one line at
        // most.
        Assert.Equal(logged, m_Host.Lines.SingleOrDefault());
    }

    [Fact]
    public void A_command_too_long_for_its_size_field_is_not_sent()
    {
        // Everything but the array takes 9 bytes, so this frame has exactly 65,535, the largest
        // number that two bytes hold. One byte more, below, gives null.
        var receipt = new CL_Cmd_IOSRecharge { OrderInfo = new IOSRechargeInfo { Array = new byte[65_535 - 9] } };
        Assert.NotNull(NetCmdHelper.CmdToBytes(receipt, 8));

        receipt.OrderInfo.Array = new byte[65_535 - 8];
        Assert.Null(NetCmdHelper.CmdToBytes(receipt, 8));
    }

    [Fact]
    public void Fields_stand_by_their_numbers_and_not_as_they_are_written()
    {
        // The numbers 0, 3 and 7 have gaps; only their order counts. The range skips the header of
        // 4 bytes.
        Assert.Equal([1, 2, 3], NetCmdHelper.CmdToBytes(new Shuffled { Third = 3, First = 1, Second = 2 }, 0)![4..]);
        // A layout that breaks a rule gets the hash 0.
        Assert.Equal([0, 0, 0, 0, 0], [TypeSize<Twice>.HASH, TypeSize<Unnumbered>.HASH, TypeSize<Uncounted>.HASH, TypeSize<Named>.HASH, TypeSize<Behind>.HASH]);
    }

    /// <summary>
    /// The size field stays 0, since the reader is told the length by its last argument.
    /// </summary>
    private static NetCmdBase? Read(NetCmdType id, byte[] body)
    {
        byte[] frame = [0, 0, (byte)id, (byte)((int)id >> 8), .. body];
        return NetCmdHelper.ByteToCmd(frame, 0, frame.Length);
    }

    /// <summary>
    /// Returns what a receiver would see. The given command keeps the id that Wire stores in it.
    /// </summary>
    private static T Again<T>(NetCmdType id, T cmd) where T : NetCmdBase
    {
        var bytes = Wire.Bytes(id, cmd);
        return (T)NetCmdHelper.ByteToCmd(bytes, 0, bytes.Length)!;
    }

    public sealed class Shuffled : NetCmdBase
    {
        [TypeInfo(7)] public byte Third;
        [TypeInfo(0)] public byte First;
        [TypeInfo(3)] public byte Second;
    }

    /// <summary>
    /// Two fields share a number, so their order is undecided.
    /// </summary>
    public sealed class Twice : NetCmdBase
    {
        [TypeInfo(0)] public byte One;
        [TypeInfo(0)] public byte Other;
    }

    /// <summary>
    /// The field has no number.
    /// </summary>
    public sealed class Unnumbered : NetCmdBase
    {
        public byte Value;
    }

    /// <summary>
    /// An array that is neither given a length nor marked as a variable tail.
    /// </summary>
    public sealed class Uncounted : NetCmdBase
    {
        [TypeInfo(0)] public byte[] Values = [];
    }

    /// <summary>
    /// The field has an enum as its type.
    /// </summary>
    public sealed class Named : NetCmdBase
    {
        [TypeInfo(0)] public NetCmdType Value;
    }

    /// <summary>
    /// A field follows the variable tail, so its place would depend on the length of the tail.
    /// </summary>
    public sealed class Behind : NetCmdBase
    {
        [TypeInfo(0, bVarType: true)] public byte[]? Tail;
        [TypeInfo(1)] public byte Value;
    }
}
