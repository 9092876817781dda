/*
 * Registers one picture for each kind of message box shown here, and fills the tip and confirm
 * windows with text. No player is logged on, because the texts are passed in directly.
 */
namespace Dorvane.Desktop.Tests.Samples;

/// <summary>Message boxes and tips that all features use.</summary>
internal sealed class Messages : Sample
{
    public Messages()
    {
        Box(
            "MessageNotice",
            "服务器将于今晚 23:30 进行维护，预计需要两个小时。\n请提前离开渔场，维护结束后每位玩家将获得 8,000 金币补偿。",
            MssageType.SystemNotice
        );
        Box("MessageOtherRoom", "金币太少了，换个适合你的渔场吧。", MssageType.GameRoom_Msg_2);
        Box("MessageExit", "要退出游戏吗？", MssageType.Exit_Msg_5);
        Scene("MessageLoading", () => GlobalEffectMgr.Instance.ShowLoadingMessage());
        Scene("Toast", () =>
            GlobalHallUIMgr.Instance.ShowSystemTipsUI("昵称修改成功，快去大厅和朋友们打个招呼吧！", 9, true)
        );
        Fill<GlobalSystemTipsUI>(tips => tips.ShowSystemTips("+1,286,500", 9, true));
        Fill<ConfirmMessgeWnd>(confirm =>
            confirm.RefresUI(
                new() { Mode = ConfirmDialogType.ConfirmAndCancel, Message = "使用 200 钻石购买自动开炮卡（30 天）？" }
            )
        );
    }

    /// <summary>
    /// The name becomes the key of the picture, and a key that is used twice makes the scene
    /// dictionary throw.
    /// </summary>
    private void Box(string name, string text, MssageType kind) =>
        Scene(name, () => GlobalEffectMgr.Instance.ShowMessageBox(text, kind, 0, 0));
}
