using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Scene;
using Dorvane.Client.Shop;
using Dorvane.Client.Social;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

/// <summary>
/// Turns what happened to the player's state into windows and tips: one row for each kind of event. A window that is not open is passed over.
/// A row may raise further events, which are done before it goes on.
/// </summary>
public static partial class MsgEventHandle
{
    private static readonly Action<tagMsgEventBase>?[] m_Rows = Table();

    private static EventMgr Bus => EventMgr.Instance;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private static HallLogicUI? Lobby => HallRunTimeInfo.Instance.Login_UI;

    private static FriendRuntime? Friends => FriendRuntime.Instance;

    private static ShopRuntime? Shop => ShopRuntime.Instance;

    private static SceneRuntime? Scene => SceneRuntime.Instance;

    private static SceneLogic? SceneLogic => SceneRuntime.SceneLogic;

    private static SceneLogicUI? SceneUI => SceneRuntime.LogicUI;

    private static ScenePlayerMgr? ScenePlayers => SceneRuntime.PlayerMgr;

    private static SceneEffectMgr? SceneEffects => SceneRuntime.EffectMgr;

    private static PlayerRole Player => PlayerRole.Instance;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    public static void HandleMsg(tagMsgEventBase? msg)
    {
        if (msg is not null)
            m_Rows[(int)msg.Type]?.Invoke(msg);
    }

    /// <summary>How a wish of the player ended.</summary>
    public static void Tell(UserOperateMessage code) => HandleMsg(new tagUserOperationEvent(code, []));

    private static Action<tagMsgEventBase>?[] Table()
    {
        var table = new Action<tagMsgEventBase>?[(int)MET_PhoneGetAccount + 1];
        foreach (var (type, steps) in (Row[])[.. Results, .. Goods, .. Social, .. OwnPlayer, .. Goals, .. Tables, .. Contests, .. Sessions])
            table[(int)type] = steps;
        return table;
    }

    private static Row On(MsgEventType type, Action steps) => new(type, _ => steps());

    private static Row On<T>(MsgEventType type, Action<T> steps) where T : tagMsgEventBase => new(type, msg => steps((T)msg));

    private static string GetString(string key, params ReadOnlySpan<object?> args) => StringTable.Instance.GetString(key, args);

    private static void Tip(string key, float seconds) => Windows.Tip(key, seconds);

    private static void Ask(string text, MssageType kind, uint room = 0) => GlobalEffectMgr.Instance.ShowMessageBox(text, kind, room, 0);

    /// <summary>The reward box, for rewards that our tables know.</summary>
    private static void ShowReward(ushort rewardID)
    {
        if (FishConfig.Instance.GetRewardOnceByID(rewardID) is { } reward)
            Windows.ShowTipBox_0(TipBox_0_ZiTi.Mission, 2, reward.RewardItemVec, null);
        else
            StrayIds.Instance.Tell("reward", rewardID);
    }

    private readonly record struct Row(MsgEventType Type, Action<tagMsgEventBase> Steps);
}
