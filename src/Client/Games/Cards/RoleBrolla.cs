using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Games.Cards;

/// <summary>
/// State of the card table, and the player's requests to it. Hand 0 is the banker's, hands 1 to 4 are those of the
/// areas.
/// </summary>
public sealed class RoleBrolla : RoleBankerOf<BrollaRoleInfo>
{
    public const int Hands = 5;
    public const int HandCards = 5;

    public RoleBrolla()
        : base(BankerNumbers.Cards, areas: Hands - 1)
    {
        Hear<LC_Cmd_RoleJoinTable>(CMD_LC_RoleJoinTable, OnHandleRoleJoinTable);
        Hear<LC_Cmd_TableJoinBegin>(CMD_LC_TableJoinBegin, _ =>
        {
            ClearCards();
            BeginRound();
        });
        Hear<LC_Cmd_TableUpdate>(CMD_LC_TableUpdate, cmd => UpdateTotals(cmd.TableBetAreaGlobel));
        Hear<LC_Cmd_TableJoinEnd>(CMD_LC_TableJoinEnd, OnHandleTableJoinEnd);
    }

    public static RoleBrolla Instance => RunningClient.Current.Get<RoleBrolla>();

    public override tagBrollaConfig Config => FishConfig.Instance.m_MiNiGameConfig.brollaConfig;

    /// <summary>The cards of all hands, one hand after the other, five cards each.</summary>
    public byte[] BrandArray { get; } = new byte[Hands * HandCards];

    /// <summary>Value of each hand: its level in the high byte, its highest card in the low byte.</summary>
    public ushort[] BrandResult { get; } = new ushort[Hands];

    /// <summary>What each VIP seat has won or lost in the last round, with the table fee deducted.</summary>
    public int[] ResultScore { get; } = new int[Places];

    protected override UserOperateMessage BetTakenTip => UOM_Brolla_AddGlobel_Sucess;

    protected override UserOperateMessage BetTooHighTip => UOM_Brolla_AddGlobel_Failed_3;

    protected override UserOperateMessage BankerTooPoorTip => UOM_Brolla_AddGlobel_Failed_4;

    /// <summary>Whether an area's hand beats the banker's. If they are equal, the banker wins.</summary>
    public bool IsWon(int area) => BrandResult[area + 1] > BrandResult[0];

    public override bool OnAddGlobel(uint addGlobel, byte index)
    {
        if (index >= Areas)
            return Refuse(UOM_Brolla_AddGlobel_Failed_1);
        if (Me.GetGlobel() < Config.JoinGlobelSum)
        {
            GlobalHallUIMgr.Instance.Tip("UOM_Brolla_AddGlobel_Failed_8", 1);
            GlobalHallUIMgr.Instance.ShowGiftShopUI();
            return false;
        }
        if (!CanPay(addGlobel))
            return Refuse(UOM_Brolla_AddGlobel_Failed_2, Config.MaxRate);
        if ((ulong)GetRoleAddAllGlobelSum() + addGlobel > Config.MaxAddGlobel)
            return Refuse(UOM_Brolla_AddGlobel_Failed_3, Config.MaxAddGlobel);
        if (IsBanker)
            return Refuse(UOM_Brolla_AddGlobel_Failed_6);
        if (!CanBankerPay(addGlobel))
            return Refuse(UOM_Brolla_AddGlobel_Failed_4);
        return Ask(CMD_CL_RoleBetGlobel, new CL_Cmd_RoleBetGlobel { AddGlobel = addGlobel, Index = index });
    }

    public override void OnLeaveTable()
    {
        SDKFirebase.Instance.EventLevelEnd("SMBL");
        base.OnLeaveTable();
    }

    /// <summary>
    /// Whether the player's gold covers the largest possible loss on his bets and <paramref name="more"/>, and the
    /// table fee.
    /// </summary>
    public bool CanPay(uint more)
    {
        // The hall has already deducted the bets from the player's gold.
        var ownBets = (ulong)GetRoleAddAllGlobelSum();
        var goldBeforeBets = Me.GetGlobel() + ownBets;
        return goldBeforeBets >= Config.TableFee + Config.CoverOf(ownBets + more);
    }

    /// <summary>
    /// Whether the banker's gold covers the largest possible loss on the bets of all players and
    /// <paramref name="more"/>. Always true if the house is the banker.
    /// </summary>
    public bool CanBankerPay(uint more)
    {
        UInt128 all = more;
        foreach (var bets in GlobelNum)
            all += bets;
        return IsSystemBanker || Config.CoverOf(all) <= TableBankerUserInfo.GlobelSum;
    }

    protected override bool AskToLeaveSeat() =>
        Ask(CMD_CL_RoleLeaveVipSeat, new CL_Cmd_RoleLeaveVipSeat { dwUserID = Me.GetUserID() });

    protected override void ShowTip(UserOperateMessage code, uint? limit = null) =>
        Raise(new tagBrollaOperationEvent(code, TipArguments(limit)));

    protected override void ClearTable()
    {
        base.ClearTable();
        ClearCards();
    }

    private void ClearCards() => StoreCards([], []);

    private void StoreCards(ReadOnlySpan<byte> cards, ReadOnlySpan<ushort> results)
    {
        CopyWhatFits(cards, BrandArray);
        CopyWhatFits(results, BrandResult);
    }

    private void OnHandleRoleJoinTable(LC_Cmd_RoleJoinTable cmd)
    {
        SDKFirebase.Instance.EventLevelStart("SMBL");
        if (!TryEnter(cmd))
            return;
        StoreCards(cmd.TableBrandArray, cmd.TableBrandResult);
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

    private void OnHandleTableJoinEnd(LC_Cmd_TableJoinEnd cmd)
    {
        StoreCards(cmd.TableBrandArray, cmd.TableBrandResult);
        for (var seat = 0; seat < Places; seat++)
        {
            var result = cmd.VipGlobelInfo[seat];
            var isSamePlayer = TableVipSeatInfo[seat].dwUserID == result.dwUserID;
            ResultScore[seat] = isSamePlayer ? result.iAddGlobel : 0;
        }
        EndRound(
            cmd.TableBetAreaGlobel,
            cmd.BankerUserGlobelInfo,
            cmd.BankerListGlobelInfo,
            cmd.VipGlobelInfo,
            new(cmd.TableGameSum, cmd.TableResultLog)
        );
    }
}
