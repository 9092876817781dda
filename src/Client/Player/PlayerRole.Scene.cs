using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// The changes that the fish scene makes to the player's state. Seats are numbered as on this screen; TableManager.Turn
/// converts them to the server's numbers.
/// </summary>
public sealed partial class PlayerRole
{
    private bool IsInContest => RoleMe.GetMonthID() != 0;

    /// <summary>
    /// Counts a catch of this client's player towards his experience, tasks, lottery and statistics. In a contest,
    /// which has its own score, only the use of a skill counts.
    /// </summary>
    public void HandeCatchFishData(CatchedData? caught)
    {
        if (caught is null)
            return;
        var isOwnCatch = TableManager.Turn(caught.ClientSeat) == RoleMe.GetSeat();
        if (!isOwnCatch)
            return;

        // The seat of a player without one is NoSeat, so a catch from NoSeat also counts as his. It only counts towards
        // his tasks and achievements.
        var isSeated = RoleMe.GetSeat() != RoleMe.NoSeat;
        var countsFish = !IsInContest;
        var kinds = FishSetting.Instance.FishDataList;
        var exp = 0;
        foreach (var fish in caught.FishList)
        {
            if (fish.FishType >= kinds.Length)
            {
                StrayIds.Instance.Tell("fish", fish.FishType);
                continue;
            }
            if (!countsFish)
                continue;

            // The value of a fish is also the experience that it brings.
            exp += kinds[fish.FishType].Gold;
            CountFish(fish.FishType, caught, isSeated);
        }

        if (caught.CatchType == CatchedType.CATCHED_SKILL)
            HandleEvent(EventTargetType.ET_UseSkill, bindParam: caught.SubType, param: 1);
        else if (countsFish)
        {
            var gold = (uint)caught.GoldNum;
            HandleEvent(EventTargetType.ET_LauncherGlobel, bindParam: gold, param: gold);
        }
        if (countsFish && isSeated)
            OnAddUserExp(exp);
        TutorialManager.Instance.Finish(ETutorialStep.UseLauncher);
    }

    /// <summary>Counts one fish of a catch towards the player's lottery, tasks and statistics.</summary>
    private void CountFish(byte fishType, CatchedData caught, bool isSeated)
    {
        if (isSeated)
            RoleLottery.OnRoleCatchByLottery(fishType, caught);
        HandleEvent(EventTargetType.ET_CatchFish, fishType, 1);
        if (isSeated)
            RoleGameData.OnHandleCatchFish(fishType);
    }

    public void OnAddUserExp(int exp)
    {
        if (exp == 0)
            return;
        RoleMe.SetExp(Add(RoleMe.GetExp(), exp));
        MsgEventHandle.HandleMsg(new tagRoleChangeEvent());
    }

    /// <summary>
    /// Applies the cost of a shot (negative) or the gold of a catch to the player in a seat. In a contest, costs come
    /// off the contest gold and wins go to the score.
    /// </summary>
    /// <returns>
    /// False, without any change, if the seat is empty or the contest gold doesn't cover the cost. Contest gold can't
    /// be owed, since wins go to the score and would never pay it back.
    /// </returns>
    public bool OnAddUserGlobelByCatchedData(byte seat, int globelSum)
    {
        if (FindBySeat(seat) is not { } role)
            return false;

        if (!IsInContest)
        {
            role.ChangeGlobel(globelSum);
        }
        else if (globelSum >= 0)
        {
            role.SetMonthScore(Add(role.GetMonthScore(), globelSum));
        }
        else
        {
            var contestGoldLeft = role.GetMonthGlobel() + (long)globelSum;
            if (contestGoldLeft < 0)
                return false;
            role.SetMonthGlobel((uint)contestGoldLeft);
        }

        var isMe = role == RoleMe;
        tagMsgEventBase change = (isMe, IsInContest) switch
        {
            (true, true) => new tagMatchScoreAddEvent(role.GetUserID()),
            (true, false) => new tagRoleChangeEvent(),
            (false, true) => new tagMonthChangeEvent(role.GetUserID()),
            (false, false) => new tagTableChangeEvent(role.GetUserID()),
        };
        MsgEventHandle.HandleMsg(change);
        return true;
    }

    /// <summary>
    /// The gold that the player in a seat can shoot with: in a contest, his contest gold. 0 for an empty seat.
    /// </summary>
    public uint GetPlayerGlobelBySeat(byte seat) =>
        (IsInContest ? FindBySeat(seat)?.GetMonthGlobel() : FindBySeat(seat)?.GetGlobel()) ?? 0;

    /// <summary>
    /// The current <see cref="Purse"/> of the player in a seat; null for an empty seat. The gold of a catch is only
    /// credited if the purse is still the same as at the catch.
    /// </summary>
    public Purse? PurseAt(byte seat) => FindBySeat(seat)?.Purse;

    public uint GetPlayerMedalBySeat(byte seat) => FindBySeat(seat)?.GetMedal() ?? 0;

    public uint GetPlayerSocreBySeat(byte seat) => IsInContest ? FindBySeat(seat)?.GetMonthScore() ?? 0 : 0;

    private RoleBase? FindBySeat(byte clientSeat)
    {
        var seat = TableManager.Turn(clientSeat);
        return seat == RoleMe.GetSeat() ? RoleMe : TableManager.GetTableRole(seat);
    }

    /// <summary>Adds a change to a sum, limited to the range that the server can store.</summary>
    private static uint Add(uint sum, int change) => (uint)Math.Clamp(sum + (long)change, 0, uint.MaxValue);
}
