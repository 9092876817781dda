using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// The treasure chest that is open in front of the player. The server decides what is in a box, and when the chest
/// closes.
/// </summary>
public sealed class RoleChest : RoleManager
{
    /// <summary>Number of boxes in a chest.</summary>
    public const byte Boxes = 4;

    /// <summary>Seconds to wait for the server's reply before the player can choose another box.</summary>
    private const float AnswerSeconds = 5;

    private uint? m_AskedAt;

    public RoleChest()
    {
        On<LC_Cmd_ActionChest>(CMD_LC_ActionChest, HandleActionChest);
        On<LC_Cmd_ChestEnd>(CMD_LC_ChestEnd, HandleChestEnd);
        On<LC_Cmd_GetChestReward>(CMD_LC_GetChestReward, HandleReward);
        On<LC_Cmd_ResetChest>(CMD_LC_ResetChest, _ =>
        {
            OnClear();
            Raise(new tagChestResetEvent());
        });
    }

    public tagChestInfo? ActionChestInfo { get; private set; }

    /// <summary>
    /// The chest whose boxes the player can open; null if there is none. 0 in one of its fields would mean that it
    /// isn't open.
    /// </summary>
    private tagChestInfo? UsableChest =>
        ActionChestInfo is { ActionTime: > 0, ChestTypeID: > 0 } ? ActionChestInfo : null;

    /// <summary>The open chest; null if there is none.</summary>
    public tagChestInfo? GetNowActionChest() => ActionChestInfo;

    public override void OnClear()
    {
        ActionChestInfo = null;
        m_AskedAt = null;
    }

    public bool IsCanOpenChestIndex(byte index) =>
        ActionChestInfo is { } chest && !chest.ChestArray.Exists(box => box.Index == index);

    /// <summary>
    /// Asks the server to open a box. If that isn't possible, the player is told why. Does nothing and returns false
    /// while another box is being opened.
    /// </summary>
    public bool GetChestRewardByIndex(byte index)
    {
        var isOpeningAnother = m_AskedAt is { } asked && Utility.TickSpan(asked) < AnswerSeconds;
        if (isOpeningAnother)
            return false;
        if (UsableChest is not { } chest)
            return Fail(UOM_Chest_OpenChest_Failed_1);
        if (!IsCanOpenChestIndex(index))
            return Fail(UOM_Chest_OpenChest_Failed_2);
        if (ConfigOf(chest) is not { } config)
            return Fail(UOM_Chest_OpenChest_Failed_3);
        if (config.CostInfo.PriceOfNext(chest.OpenSum) is not { } price)
            return Fail(UOM_Chest_OpenChest_Failed_4);
        if (Me.GetCurrency() < price)
            return Fail(UOM_Chest_OpenChest_Failed_5);
        m_AskedAt = Utility.GetTickCount();
        return Send(
            CMD_CL_GetChestReward,
            new CL_Cmd_GetChestReward { ChestOnlyID = chest.ChestOnlyID, ChestIndex = index }
        );
    }

    public bool CloseNowChest()
    {
        if (UsableChest is not { } chest)
            return Fail(UOM_Chest_CloseChest_Failed_1);
        if (ConfigOf(chest) is null)
            return Fail(UOM_Chest_CloseChest_Failed_1);
        return Send(CMD_CL_CloseChest, new CL_Cmd_CloseChest { ChestOnlyID = chest.ChestOnlyID });
    }

    private static tagChestConfig? ConfigOf(tagChestInfo chest) =>
        FishConfig.Instance.m_ChestInfo.ChestMap.GetValueOrDefault(chest.ChestTypeID);

    /// <summary>Whether the tables contain the reward that the server has put into a box.</summary>
    private static bool IsKnownReward(tagChestInfo chest, ChestOnceStates box)
    {
        if (ConfigOf(chest) is not { } config)
            return false;
        if (!config.RewardInfo.RewardMap.TryGetValue(box.RewardID, out var rewards))
            return false;
        return rewards.RewardLog.ContainsKey(box.RewardOnlyID);
    }

    private void HandleActionChest(LC_Cmd_ActionChest cmd)
    {
        // Ignores another chest while one is open. But after a reconnect, the server sends the open chest again, marked
        // as a reset: it replaces the old data.
        if (ActionChestInfo is not null && !cmd.IsReset)
            return;
        if (!FishConfig.Instance.m_ChestInfo.ChestMap.TryGetValue(cmd.ChestTypeID, out var config))
        {
            StrayIds.Instance.Tell("chest", cmd.ChestTypeID);
            return;
        }
        // EndSec contains the milliseconds that are left.
        var totalMilliseconds = unchecked((uint)config.ExisteSec * 1000);
        var openMilliseconds = unchecked(totalMilliseconds - cmd.EndSec);
        var openedAt = unchecked(Utility.GetTickCount() - openMilliseconds);
        var openedBoxes = (cmd.ChestArray ?? []).Where(static box => box.Index < Boxes);
        m_AskedAt = null;
        ActionChestInfo = new()
        {
            ChestOnlyID = cmd.ChestOnlyID,
            ChestTypeID = cmd.ChestTypeID,
            OpenSum = cmd.OpenSum,
            // 0 would mean that the chest isn't open.
            ActionTime = openedAt == 0 ? 1 : openedAt,
            ChestArray = [.. openedBoxes],
        };
        Raise(new tagChestActionEvent(ActionChestInfo, cmd.ChestSum, cmd.IsReset));
    }

    private void HandleChestEnd(LC_Cmd_ChestEnd cmd)
    {
        if (ActionChestInfo?.ChestOnlyID != cmd.ChestOnlyID)
        {
            Tell(UOM_Chest_CloseChest_Failed_2);
            return;
        }
        OnClear();
        Raise(new tagChestEndEvent());
        Tell(UOM_Chest_CloseChest_Sucess);
    }

    private void HandleReward(LC_Cmd_GetChestReward cmd)
    {
        m_AskedAt = null;
        Tell(cmd.Result ? UOM_Chest_OpenChest_Sucess : UOM_Chest_OpenChest_Failed_6);
        var box = cmd.ChestStates;
        if (!cmd.Result || box.Index >= Boxes)
            return;
        if (ActionChestInfo is not { } chest)
            return;
        if (chest.ChestOnlyID != cmd.ChestOnlyID || !IsKnownReward(chest, box))
            return;

        chest.OpenSum++;
        chest.ChestArray.Add(box);
        Raise(new tagChestRewardEvent(box));
    }
}
