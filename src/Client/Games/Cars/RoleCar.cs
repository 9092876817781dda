using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Games.Cars;

/// <summary>
/// State of the car race, and the player's requests to it. Each area that players can bet on is a car.
/// </summary>
public sealed class RoleCar : RoleRatedOf<CarRoleInfo>
{
    public const int Cars = 8;

    /// <summary>Highest total of bets on one car: multiplied by any rate, it still fits into a long.</summary>
    private const ulong MostBets = long.MaxValue / byte.MaxValue;

    public RoleCar()
        : base(BankerNumbers.Cars, Cars, UOM_Car_AddGlobel_Sucess)
    {
        Hear<LC_Cmd_CarRoleJoinTable>(CMD_LC_RoleJoinTable, OnHandleRoleJoinTable);
        Hear<LC_Cmd_CarTableJoinBegin>(CMD_LC_TableJoinBegin, _ => BeginRound());
        Hear<LC_Cmd_CarTableUpdate>(CMD_LC_TableUpdate, cmd => UpdateTotals(cmd.TableBetAreaGlobel));
        Hear<LC_Cmd_CarTableJoinEnd>(CMD_LC_TableJoinEnd, OnRoundEnd);
        On<LC_Cmd_CarRoleBetGlobelByLog>(CMD_LC_CarRoleBetGlobelByLog, cmd =>
            OnBetsRepeated(cmd.Result, cmd.betGlobel)
        );
    }

    public static RoleCar Instance => RunningClient.Current.Get<RoleCar>();

    public override tagCarConfig Config => FishConfig.Instance.m_MiNiGameConfig.carConfig;

    /// <summary>Track position at which the light stops in the last result.</summary>
    public byte TableResult { get; private set; }

    public override void OnLeaveTable()
    {
        SDKFirebase.Instance.EventLevelEnd("VNTR");
        base.OnLeaveTable();
    }

    /// <summary>
    /// Always 0, so that the client never refuses a bet because of the banker's gold: the hall alone decides whether he
    /// could pay.
    /// </summary>
    protected override byte RateOf(int area) => Config.GetResultRate((byte)area);

    /// <summary>
    /// Converts the hall's result to a track position. The hall may count on over several laps, or send 255 for a table
    /// that has had no race yet.
    /// </summary>
    private byte PlaceOf(byte result) => (byte)(result % Config.CarValueVec.Count);

    protected override bool AskToRepeat() =>
        Send(CMD_CL_CarRoleBetGlobelByLog, new CL_Cmd_CarRoleBetGlobelByLog { betGlobel = [.. LogTableGlobelSum] });

    protected override bool RefusePoor()
    {
        base.RefusePoor();
        GlobalHallUIMgr.Instance.ShowGiftShopUI();
        return false;
    }

    private void OnRoundEnd(LC_Cmd_CarTableJoinEnd cmd)
    {
        if (Array.Exists(cmd.TableBetAreaGlobel, static bets => bets > MostBets))
        {
            LogMgr.Log("No car race has such bets.");
            return;
        }
        TableResult = PlaceOf(cmd.TableResultIndex);
        EndRound(
            cmd.TableBetAreaGlobel,
            cmd.BankerUserGlobelInfo,
            cmd.BankerListGlobelInfo,
            cmd.VipGlobelInfo,
            new(cmd.TableGameSum, cmd.TableResultLog)
        );
    }

    private void OnHandleRoleJoinTable(LC_Cmd_CarRoleJoinTable cmd)
    {
        SDKFirebase.Instance.EventLevelStart("VNTR");
        if (!TryEnter(cmd))
            return;
        TableResult = PlaceOf(cmd.TableResultIndex);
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
