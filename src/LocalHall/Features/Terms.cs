using System.Globalization;

namespace Dorvane.LocalHall.Features;

/// <summary>The pages that players read in a browser: what they agree to, and where a shared link leads.</summary>
internal sealed class Terms : Feature
{
    public Terms(Hall hall) : base(hall)
    {
        OnPage("/", static _ => Home);
        // Whoever signs up with this line on the clipboard was invited by that player.
        OnPage("/wechat/app", call => uint.TryParse(call["gameID"], NumberStyles.None, CultureInfo.InvariantCulture, out var friend)
            ? hall.SpeaksEnglish
                ? Page("Come and fish with us!", "Copy this line, then open the game and sign up. Your friend gets a present for it." + CopyBox($"inviter_gameid={friend}", "Copy", "Copied"))
                : Page("一起来捕鱼吧！", "复制这一行，再打开游戏注册，你的朋友就能收到礼物。" + CopyBox($"inviter_gameid={friend}", "复制", "已复制"))
            : Home);
        OnPage("/agreement.html", static _ => Page(
            "Terms of use", "Have fun, and let others have theirs. Gold and diamonds belong to the game: they can't be sold or changed into money."));
        OnPage("/PrivacyPolicy.html", static _ => Page("Privacy policy", "This hall runs on your own machine, and nothing about you leaves it."));
    }

    private static string Home => Page("Dorvane", "Come and fish with us: open the game and take a seat. This hall runs on the machine where its link was copied.");

    /// <summary>Without a secure address a browser copies only what is selected.</summary>
    private static string CopyBox(string line, string copy, string copied) =>
        $"<p><input readonly size=28 style='font:18px monospace' value='{line}' onclick='select()'> "
        + $"<button style='font:18px sans-serif' onclick=\"previousElementSibling.select();document.execCommand('copy');textContent='{copied}'\">{copy}</button>";

    private static string Page(string title, string text) =>
        $"<!doctype html><meta charset=utf-8><title>{title}</title><body style='font:18px sans-serif;max-width:40em;margin:4em auto'><h1>{title}</h1><p>{text}";
}
