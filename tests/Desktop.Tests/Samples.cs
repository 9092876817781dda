using Dorvane.Client.App;
using Dorvane.Client.Lobby;
using Dorvane.Client.Resources;

namespace Dorvane.Desktop.Tests;

/// <summary>What windows show in their pictures: long names and large numbers, as real players have them.</summary>
internal static class Samples
{
    /// <summary>Whole screens and windows with several faces.</summary>
    public static readonly Dictionary<string, Action> Scenes = new()
    {
        ["LogOnScreen"] = () => { },
        ["MessageNotice"] = () => Message("服务器将于今晚 23:30 进行维护，预计需要两个小时。\n请提前离开渔场，维护结束后每位玩家将获得 8,000 金币补偿。", MssageType.SystemNotice),
        ["MessageOtherRoom"] = () => Message("金币太少了，换个适合你的渔场吧。", MssageType.GameRoom_Msg_2),
        ["MessageExit"] = () => Message("要离开游戏大厅吗？", MssageType.Exit_Msg_5),
        ["MessageLoading"] = () => GlobalEffectMgr.Instance.ShowLoadingMessage(),
        ["Toast"] = () => GlobalHallUIMgr.Instance.ShowSystemTipsUI("昵称修改成功，快去大厅和朋友们打个招呼吧！", 9, true),
        ["LevelUp"] = () => GlobalHallUIMgr.Instance.ShowToUpgrade(28, 9, 0),
    };

    public static void Fill(BaseWnd window)
    {
        switch (window)
        {
            case ConfirmMessgeWnd confirm:
                confirm.RefresUI(new() { Mode = ConfirmDialogType.ConfirmAndCancel, Message = "使用 200 钻石购买自动开炮卡（30 天）？" });
                break;
            case GlobalSystemTipsUI tips:
                tips.ShowSystemTips("+1,286,500", 9, true);
                break;
        }
    }

    private static void Message(string text, MssageType kind) => GlobalEffectMgr.Instance.ShowMessageBox(text, kind, 0, 0);
}
