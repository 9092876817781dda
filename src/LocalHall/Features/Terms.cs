using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall.Features;

/// <summary>Web pages with the terms of use and the privacy policy, and the page that a shared link opens.</summary>
internal sealed class Terms : Feature
{
    public Terms(Hall hall)
        : base(hall)
    {
        OnPage("/", _ => Home());
        OnPage("/wechat/app", Invitation);
        OnPage("/agreement.html", _ => Agreement());
        OnPage("/PrivacyPolicy.html", _ => PrivacyPolicy());
    }

    private string Home() =>
        Hall.SpeaksEnglish
            ? SitePage.Write(
                "Come and fish with us!",
                "Open the game and take a seat: four seas, thirty kinds of fish, and nine more games are waiting for you.",
                "This hall runs on the machine where its link was copied."
            )
            : SitePage.Write(
                "一起来捕鱼吧！",
                "打开游戏，找个座位：四大海域、三十种鱼，还有九个小游戏在等你。",
                "这个大厅在复制链接的那台电脑上运行。"
            );

    /// <summary>
    /// The invitation page. It shows a line to copy: a player who signs up with that on the clipboard counts as invited
    /// by the player named in it.
    /// </summary>
    private string Invitation(Question call)
    {
        if (!uint.TryParse(call["gameID"], NumberStyles.None, CultureInfo.InvariantCulture, out var friend))
            return Home();

        var line = $"inviter_gameid={friend}";
        return Hall.SpeaksEnglish
            ? SitePage.Write(
                "Come and fish with us!",
                "Copy this line, then open the game and sign up. Your friend gets a present for it.",
                CopyBox(line, "Copy", "Copied")
            )
            : SitePage.Write(
                "一起来捕鱼吧！",
                "复制这一行，再打开游戏注册，你的朋友就能收到礼物。",
                CopyBox(line, "复制", "已复制")
            );
    }

    /// <summary>The terms of use, with the same text as in the game's own terms window.</summary>
    private string Agreement()
    {
        var title = Hall.SpeaksEnglish ? "Terms of use" : "用户协议";
        var language = Hall.SpeaksEnglish ? "English" : StringTable.DefaultLanguage;
        var text = GameTables.ReadTexts(Hall.Assets, language).GetString("Logon_TermsText");
        return SitePage.Write(title, text.Split("\n\n"));
    }

    private string PrivacyPolicy() =>
        Hall.SpeaksEnglish
            ? SitePage.Write(
                "Privacy policy",
                "This hall runs on your own machine, and nothing about you leaves it.",
                "So that you find everything again, it keeps your account, your player name, and what you have in the game: gold, things, friends, mail and records. Of your password it keeps only a digest.",
                "It also keeps what you tell it yourself: your phone number, your name with the last digits of your identity number, and where your prizes go. All of this is up to you.",
                "When the game fails, the fault is noted in this machine's log, without your password.",
                "All of this lies in the game's data folder. Delete that, and it is gone."
            )
            : SitePage.Write(
                "隐私政策",
                "这个大厅就在您自己的电脑上运行，您的任何信息都不会离开这台电脑。",
                "为了让您随时回来继续游戏，大厅会保存您的账号、昵称，以及您在游戏中的金币、物品、好友、邮件和记录。密码只保存摘要，不保存原文。",
                "您自己填写的资料也会保存：手机号、姓名和身份证号的最后几位，以及奖品寄送和收款的信息。填不填由您决定。",
                "游戏出错时，错误会记入本机日志，其中不含您的密码。",
                "所有这些都在游戏的数据文件夹里，删除它，就全部清除了。"
            );

    /// <summary>
    /// A text field with a button that copies it. The text gets selected first: on a page without HTTPS, browsers copy
    /// only the selection.
    /// </summary>
    private static string CopyBox(string line, string copy, string copied) =>
        $"<input readonly size=28 value='{line}' onclick='select()'>"
        + $"<button onclick=\"previousElementSibling.select();document.execCommand('copy');textContent='{copied}'\">{copy}</button>";
}
