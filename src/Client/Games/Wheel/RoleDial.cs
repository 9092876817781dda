using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// The player's state in the Animal Wheel. There is an area to bet on for each colour and animal: area = colour * 4 +
/// animal.
/// </summary>
public sealed class RoleDial : RoleRatedOf<DialRoleInfo>
{
    public const int Lights = 24;

    private static readonly string[] m_Animals = ["熊猫", "猴子", "兔子", "狮子"];

    private static readonly string[] m_Colours = ["红", "黄", "绿"];

    /// <summary>The player has already repeated his last bets in this round; he may do so only once.</summary>
    private bool m_IsContniuHaveUse;

    public RoleDial()
        : base(BankerNumbers.Wheel, areas: 12, UOM_Dial_AddGlobel_Sucess)
    {
        Hear<LC_Cmd_DialRoleJoinTable>(CMD_LC_RoleJoinTable, OnHandleRoleJoinTable);
        Hear<LC_Cmd_DialTableJoinBegin>(CMD_LC_TableJoinBegin, OnRoundBegin);
        Hear<LC_Cmd_DialTableUpdate>(CMD_LC_TableUpdate, cmd => UpdateTotals(cmd.TableBetAreaGlobel));
        Hear<LC_Cmd_DialTableJoinEnd>(CMD_LC_TableJoinEnd, OnRoundEnd);
        On<LC_Cmd_DialRoleBetGlobelByLog>(CMD_LC_DialRoleBetGlobelByLog, OnRepeatAnswered);
    }

    public static RoleDial Instance => RunningClient.Current.Get<RoleDial>();

    public override tagDialConfig Config => FishConfig.Instance.m_MiNiGameConfig.dialConfig;

    /// <summary>
    /// A byte for each of the wheel's lights. Divided by 4 it is the colour: 0 red, 1 yellow, 2 green.
    /// </summary>
    public byte[] TableAreaData { get; } = new byte[Lights];

    public byte[] TableAreaDataRate { get; } = new byte[12];

    /// <summary>
    /// Result of the last round: the index of the light in the high byte, that of the animal in the low one.
    /// </summary>
    public ushort TableResult { get; private set; }

    /// <summary>The gold that the player won in the last round, less his bets; below 0 for a loss.</summary>
    public long WinOrLost { get; private set; }

    protected override bool TellsOfSeat => false;

    protected override byte RateOf(int area) => TableAreaDataRate[area];

    protected override bool AskToRepeat() =>
        Send(CMD_CL_DialRoleBetGlobelByLog, new CL_Cmd_DialRoleBetGlobelByLog { betGlobel = [.. LogTableGlobelSum] });

    protected override bool MayRepeat()
    {
        const string hasRepeated = "UOM_Dial_AddGlobel_Failed_12";
        const string needsVipLevel = "UOM_Dial_AddGlobel_Failed_11";
        var hasVipLevel = Me.GetVipLevel() >= Config.ContinueVipLevel;
        if (hasVipLevel && !m_IsContniuHaveUse)
            return true;
        var reason = m_IsContniuHaveUse ? hasRepeated : needsVipLevel;
        GlobalHallUIMgr.Instance.Tip(reason, 2, Config.ContinueVipLevel);
        return false;
    }

    protected override void ClearTable()
    {
        base.ClearTable();
        m_IsContniuHaveUse = false;
        StoreLights([], []);
    }

    private static string NameOf(int area)
    {
        var animal = WheelResult.AnimalOfArea(area);
        var colour = WheelResult.ColourOfArea(area);
        return m_Animals[animal] + m_Colours[colour];
    }

    private void StoreLights(ReadOnlySpan<byte> lights, ReadOnlySpan<byte> rates)
    {
        CopyWhatFits(lights, TableAreaData);
        CopyWhatFits(rates, TableAreaDataRate);
    }

    private void OnRoundBegin(LC_Cmd_DialTableJoinBegin cmd)
    {
        m_IsContniuHaveUse = false;
        StoreLights(cmd.TableAreaData, cmd.TableAreaDataRate);
        BeginRound();
    }

    private void OnRepeatAnswered(LC_Cmd_DialRoleBetGlobelByLog cmd)
    {
        m_IsContniuHaveUse |= cmd.Result;
        OnBetsRepeated(cmd.Result, cmd.betGlobel);
    }

    private void OnRoundEnd(LC_Cmd_DialTableJoinEnd cmd)
    {
        TableResult = cmd.TableResultIndex;
        WinOrLost = cmd.WinOrLost;
        TableGlobelSum.CopyTo(LogTableGlobelSum, 0);
        var result = new WheelResult(TableResult);
        var won = result.Area(TableAreaData, Config.DialAreaData);
        LogMgr.Log(NameOf(won));
        EndRound(
            cmd.TableBetAreaGlobel,
            cmd.BankerUserGlobelInfo,
            cmd.BankerListGlobelInfo,
            cmd.VipGlobelInfo,
            new(cmd.TableGameSum, cmd.TableResultLog)
        );
    }

    private void OnHandleRoleJoinTable(LC_Cmd_DialRoleJoinTable cmd)
    {
        SDKFirebase.Instance.EventLevelStart("WDRL");
        if (!TryEnter(cmd))
            return;
        StoreLights(cmd.TableAreaData, cmd.TableAreaDataRate);
        TableResult = cmd.TableResultIndex;
        FinishJoining(
            cmd,
            cmd.TableBetAreaGlobel,
            cmd.TableBankerInfo,
            cmd.TableBankerUseGameSum,
            cmd.TableWriteBankerList,
            cmd.VipSeatList,
            new(cmd.TableGameSum, cmd.TableResultLog)
        );
    }
}
