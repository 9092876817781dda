/*
 * Plays through the message box as a player does: it opens messages by key or by code, taps the
 * buttons and reads the texts. The constant Box leads to the window; below it, FaceN is a layout
 * of the box and the number after it a button. The client starts at the log-on, and its headless
 * host records whether the game has quit and which web pages were opened. Messages come from
 * GlobalEffectMgr, or from NativeInterface if they stop the game.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Engine.Input;

namespace Dorvane.Client.Tests.App;

public class MessageBoxTests : IDisposable
{
    private const string Box = "Inner_MessageWind/Box";

    private readonly TestClient m_Client = new TestClient().ToLogOn();

    private static bool IsBusy => WndManager.Instance.HasTopWnd;

    /// <summary>
    /// Looks at visibility, not just at the name: a Box that is hidden but still in the tree counts
    /// as closed.
    /// </summary>
    private bool IsOpen =>
        m_Client.Stage.Windows.All<Engine.Scene.Pane>().Any(pane => pane.Node is { Name: "Box", Visible: true });

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void The_back_key_asks_before_leaving_and_takes_the_question_back()
    {
        m_Client.Player.Press(Key.Escape);
        // A held key sends repeats. This one must not count as a second press, which would close
        // the question again.
        m_Client.Stage.Touches.Take(new(InputKind.Key, Key: Key.Escape, IsRepeat: true));
        m_Client.Step();
        Assert.Contains(StringTable.Instance.GetString("Exit_Tips"), m_Client.Player.Texts(Box));

        m_Client.Player.Press(Key.Escape);
        // Besides the box, the window manager must be free again, or the next press might find
        // something still on top.
        Assert.False(IsOpen || IsBusy);

        m_Client.Player.Press(Key.Escape);
        m_Client.Player.Step(0.5f);
        m_Client.Player.Tap(Box + "/Face2/2");
        Assert.True(m_Client.Host.HasQuit);
    }

    /// <summary>
    /// The question is asked in the new language, since the player may not be able to read the old one. The same box is
    /// still used after the language has changed.
    /// </summary>
    [Fact]
    public void The_box_speaks_the_language_that_was_picked()
    {
        using var client = new TestClient(language: "ChineseSimplified").ToLogOn();
        client.Player.Tap("BtnLang");
        client.Player.Tap("Lang/Grid/English");
        // The rest of the game is still in Chinese here; only the question is already in English.
        Assert.Contains(client.Player.Texts(Box), static text =>
            text.StartsWith("Play in English?\n", StringComparison.Ordinal)
        );

        client.Player.Step(0.5f);
        client.Player.Tap(Box + "/Face0/2");
        // The player's yes starts the client anew. Waiting until the log-on has been left matters,
        // since ToLogOn could otherwise find the old one still active.
        client.StepUntil(() => LogicManager.Instance.ActiveLogicType != LogicType.LOGIC_LOGON, "the new start");
        client.ToLogOn().Player.Press(Key.Escape);
        Assert.Contains("Stay", client.Player.Texts(Box));
    }

    [Fact]
    public void A_new_message_replaces_the_old_one_and_a_kind_decides_its_text()
    {
        var messages = GlobalEffectMgr.Instance;
        messages.ShowMessageBox("first", MssageType.SystemNotice, 0, 0);
        messages.ShowMessageBox("金币", MssageType.GoldLack_Msg_4, 0, 0);
        m_Client.Step();
        // The kind GoldLack_Msg_4 brings its own sentence, so the text "金币" that was passed in
        // isn't what the player reads.
        Assert.Contains("You are short of gold. Get some more?", m_Client.Player.Texts(Box));
        Assert.DoesNotContain("first", m_Client.Player.Texts(Box));

        // The text after the "|" is shown once the player has confirmed the first part.
        messages.ShowMessageBox("ask|answer", MssageType.ExchangeShopTips, 1, 2);
        m_Client.Player.Step(0.5f);
        m_Client.Player.Tap(Box + "/Face2/2");
        Assert.Contains("answer", m_Client.Player.Texts(Box));
    }

    /// <summary>
    /// The part after the "|" is the address. Only the first case reaches the browser; the other
    /// two open nothing, yet the button ends the game in all three.
    /// </summary>
    [Theory]
    [InlineData("https://dorvane.example/new", 1)]
    [InlineData("file:///etc/passwd", 0)]
    [InlineData("calc.exe; rm -rf", 0)]
    public void Only_web_pages_are_opened_for_an_update(string address, int opened)
    {
        GlobalEffectMgr.Instance.ShowMessageBox("Please update|" + address, MssageType.ForceUpdate, 0, 0);
        m_Client.Player.Step(0.5f);
        m_Client.Player.Tap(Box + "/Face0/2");
        m_Client.Step(2);
        Assert.Equal(opened, ((Engine.Headless.HeadlessDevice)m_Client.Host.Device).Browsed.Count);
        Assert.True(m_Client.Host.HasQuit);
    }

    /// <summary>
    /// With this message, the back key quits like the button does. It doesn't just close the box,
    /// as it does with the question about leaving.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void An_old_program_can_only_be_left(bool withTheBackKey)
    {
        GlobalEffectMgr.Instance.ShowMessageBox(
            "Please update|https://dorvane.example/new",
            MssageType.ForceUpdate,
            0,
            0
        );
        m_Client.Player.Step(0.5f);
        if (withTheBackKey)
            m_Client.Player.Press(Key.Escape);
        else
            m_Client.Player.Tap(Box + "/Face0/1");
        m_Client.Step(2);
        Assert.True(m_Client.Host.HasQuit);
    }

    [Fact]
    public void A_message_that_stops_the_game_is_neither_hidden_nor_replaced()
    {
        // The second message has to wait, because the first one blocks. The number is appended to
        // the text, so 212 is shown as "ERROR:212" on a line of its own.
        NativeInterface.ShowMsg("res_load_err", 212, bclose: false, bblock: true);
        NativeInterface.ShowMsgAndExit("cmd_error", 7);
        m_Client.Step(2);
        var shown = StringTable.Instance.GetString("res_load_err") + "\n ERROR:212";
        Assert.Contains(shown, m_Client.Player.Texts(Box));

        // Tries four ways to get rid of the message: the back key, another message, the loading
        // message and a call that closes the box.
        m_Client.Player.Press(Key.Escape);
        GlobalEffectMgr.Instance.ShowMessageBox("other", MssageType.SystemNotice, 0, 0);
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        GlobalEffectMgr.Instance.ShutDownMsgBox();
        m_Client.Player.Step(0.5f);
        Assert.Contains(shown, m_Client.Player.Texts(Box));

        // The player's answer lets the game go on and shows the next message, which ends the game when it is answered.
        m_Client.Player.Tap(Box + "/Face0/2");
        m_Client.Player.Step(0.5f);
        Assert.Contains(StringTable.Instance.GetString("cmd_error") + "\n ERROR:7", m_Client.Player.Texts(Box));
        // Answering the first message must not quit. Only the second one came from ShowMsgAndExit.
        Assert.False(m_Client.Host.HasQuit);
        m_Client.Player.Tap(Box + "/Face0/1");
        Assert.True(m_Client.Host.HasQuit);
    }

    [Fact]
    public void A_client_that_is_too_old_is_offered_the_new_one_before_it_ends()
    {
        NativeInterface.DownNewClientVersion("https://dorvane.example/download");
        m_Client.Player.Step(0.5f);
        m_Client.Player.Tap(Box + "/Face3/2");
        // Checks the whole list, so the page must have been opened once and with the address
        // unchanged.
        Assert.Equal(
            ["https://dorvane.example/download"],
            ((Engine.Headless.HeadlessDevice)m_Client.Host.Device).Browsed
        );
        Assert.True(m_Client.Host.HasQuit);
    }
}
