using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// The global message box, and the animation shown while the client waits for a server. Both have built-in layouts, so
/// they work before any pack is downloaded.
/// </summary>
[Layout("InnerRes/ui/", "Inner_MessageWind")]
public sealed class HallMessage
{
    /// <summary>Index of the layout that asks whether to leave.</summary>
    private const int ExitLayout = 2;

    /// <summary>Indexes of the layouts with one answer and with a yes/no question.</summary>
    private const int NoticeLayout = 0;
    private const int QuestionLayout = 3;

    private const float PopSeconds = 0.25f;

    [At("1")] private readonly Node m_Box = null!;
    [At("2")] private readonly Node m_Mask = null!;
    private readonly List<MessageLayout> m_Layouts = [];
    private Node? m_Window;
    private Node? m_Loading;
    private MessageRule m_Rule;

    /// <summary>True while the box shows a message that stays until the player answers it.</summary>
    private bool m_MustBeAnswered;

    public enum MessageType
    {
        loading,
        MessageWind,
        MiniGame,
    }

    public bool MessageLoading { get; private set; }

    public MessageAnswers Answers { get; } = new();

    public void Init()
    {
        if (m_Window is not null)
            return;
        m_Window = Build("Inner_MessageWind", "InnerRes/ui/");
        m_Loading = Build("Pregress_Bar_Anim", "InnerRes/Effect/");
        if (m_Window is null)
            return;
        Lookup.Bind(this, m_Window);
        Speakers.Instance.Join(Speaker.Window, m_Window);
        for (var i = 0; i < m_Box.Children.Count; i++)
        {
            var layout = new MessageLayout(m_Box[i]);
            layout.Confirmed += () => Answer(m_Rule.Confirm);
            layout.OtherChosen += () => Answer(m_Rule.Other ?? m_Rule.Close);
            layout.Closed += () => Answer(m_Rule.Close);
            m_Layouts.Add(layout);
        }
        Hide();
    }

    /// <summary>
    /// Builds the box again after a change of language: the texts on its buttons are only read when it is built.
    /// </summary>
    public void Rebuild()
    {
        m_Window?.Drop();
        m_Loading?.Drop();
        m_Layouts.Clear();
        m_Window = null;
        m_Loading = null;
        MessageLoading = false;
        Init();
    }

    public void ShowMessageBox(string strMsg, MssageType type, uint roomId, uint exData)
    {
        var isBackKey = type == MssageType.Exit_Msg_5;

        if (m_MustBeAnswered)
        {
            // The back key doesn't answer a message of ShowBlocking, whose rule isn't IsBlocking.
            if (isBackKey && m_Rule.IsBlocking)
                Answer(m_Rule.Close);
            return;
        }
        if (m_Window is null)
            return;

        // The back key opens the question whether to leave, and closes it again.
        var wasExitOpen = m_Layouts[ExitLayout].Node.Visible;
        ShutDown();
        if (isBackKey && wasExitOpen)
            return;

        var message = new MessageAsk(strMsg, (byte)roomId, exData);
        var rule = Answers.Find(type, message);
        Show(rule.Text ?? strMsg, rule);
        m_MustBeAnswered = rule.IsBlocking;
    }

    /// <summary>
    /// Shows a message of <see cref="BlockLogic"/>. Until it is answered, only another one of these can replace it.
    /// Every answer lets the game go on or ends it. If there is an <paramref name="address"/>, the first answer button
    /// also opens it in the browser.
    /// </summary>
    public void ShowBlocking(string text, string? address)
    {
        if (m_Window is null)
        {
            // The box couldn't be built, so nobody could answer the message: handle it as answered.
            LogMgr.Log(text);
            BlockLogic.Instance.HandleMsg();
            return;
        }
        // Lets ShutDown close an earlier blocking message, which this one replaces.
        m_MustBeAnswered = false;
        ShutDown();
        Action release = BlockLogic.Instance.HandleMsg;
        if (address is null)
        {
            Show(text, new MessageRule(NoticeLayout, release, Close: release));
        }
        else
        {
            Action browse = () =>
            {
                RunningClient.Current.Host.Device.Browse(address);
                release();
            };
            Show(text, new MessageRule(QuestionLayout, browse, Close: release));
        }
        m_MustBeAnswered = true;
    }

    /// <summary>
    /// Closes the message box and shows the loading animation, unless a blocking message is open. Returns false if the
    /// window isn't built yet.
    /// </summary>
    public bool ShowLoadingMessage()
    {
        if (m_Window is null || m_Loading is null)
            return false;
        if (MessageLoading || m_MustBeAnswered)
            return true;
        MessageLoading = true;
        m_Loading.Shown = true;
        ShutDown();
        return true;
    }

    /// <summary>Closes the box, unless its message is a blocking one. The loading animation stays.</summary>
    public void ShutDown()
    {
        if (m_MustBeAnswered || m_Window is not { Shown: true })
            return;
        WndManager.Instance.Pop(m_Window);
        Hide();
    }

    public void ShutDown(MessageType kind)
    {
        if (kind != MessageType.loading)
        {
            ShutDown();
            return;
        }
        MessageLoading = false;
        if (m_Loading is not null)
            m_Loading.Shown = false;
    }

    private static Node? Build(string name, string folder)
    {
        if (ResManager.Instance.LoadObject<Node>(name, folder, ResType.MAX) is not { } template)
            return null;
        var node = template.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform);
        node.Shown = false;
        return node;
    }

    private void Show(string text, in MessageRule rule)
    {
        m_Rule = rule;
        // Take the keyboard focus away: otherwise, what the player types would go into a text field below the box.
        m_Window!.Stage!.Touches.Focus = null;
        WndManager.Instance.Push(m_Window!);
        m_Mask.Shown = true;
        m_Box.Shown = true;
        m_Window!.Shown = true;
        m_Layouts[rule.Layout].Show(text, rule.IsSilent);
        var motions = m_Box.Stage!.Motions;
        motions.Scale(m_Box, from: new(0.6f), to: Vector3.One, PopSeconds, new MotionStyle(Ease.Spring));
    }

    private void Hide()
    {
        foreach (var layout in m_Layouts)
            layout.Node.Shown = false;
        m_Window!.Shown = false;
    }

    private void Answer(Action? action)
    {
        m_MustBeAnswered = false;
        ShutDown();
        action?.Invoke();
    }
}
