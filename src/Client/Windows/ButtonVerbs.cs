using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// Extensions for buttons whose action must happen only once, however often the player presses them:
/// <code>m_Collect.Clicked += () => m_Collect.Await&lt;LC_Cmd_GetMailItem&gt;(Mails.GetSystemMailItem(mail));</code>
/// </summary>
public static class ButtonVerbs
{
    /// <summary>
    /// Seconds for which presses are ignored after something has changed, because the player may still be reacting to
    /// what he saw before.
    /// </summary>
    public const float Moment = 0.6f;

    /// <summary>
    /// Disables the button after a request, until the hall's reply of type T arrives, a lost connection is restored, or
    /// the time is up.
    /// </summary>
    /// <param name="isAsked">False if no request was sent. The button stays enabled then.</param>
    /// <param name="pause">Seconds for which presses are still ignored after the reply. For buttons whose next press
    /// would do something else, or cost again.</param>
    /// <param name="patience">Seconds to wait for the reply. Use less if the hall doesn't reply when it
    /// refuses.</param>
    public static void Await<T>(
        this PushButton button,
        bool isAsked = true,
        float pause = 0,
        float patience = Request.Patience
    )
        where T : NetCmdBase => button.Await<T, T>(isAsked, pause, patience);

    /// <summary>Disables the button after a request that is answered by one of two commands.</summary>
    /// <param name="isAsked">False if no request was sent. The button stays enabled then.</param>
    /// <param name="pause">Seconds for which presses are still ignored after the reply.</param>
    /// <param name="patience">Seconds to wait for the reply.</param>
    public static void Await<T, TOther>(
        this PushButton button,
        bool isAsked = true,
        float pause = 0,
        float patience = Request.Patience
    )
        where T : NetCmdBase
        where TOther : NetCmdBase
    {
        if (!isAsked)
            return;

        // The caller has already sent the request. This one sends nothing, and only waits for the reply.
        var waiting = new Request();
        waiting.Begin(RunningClient.Current.Stage.World, late: static () => { }, patience);
        News.Instance.Hear<Answered<T>>(waiting, _ => End());
        News.Instance.Hear<Answered<TOther>>(waiting, _ => End());
        News.Instance.Hear<LinkBack>(waiting, _ => End());
        button.Await(waiting);

        void End()
        {
            waiting.End();
            if (pause > 0)
                button.Pause(pause);
        }
    }

    /// <summary>Disables the button as long as a request that the caller has started is open.</summary>
    public static void Await(this PushButton button, Request request) => button.WaitWhile(() => request.IsOpen);

    /// <summary>
    /// Ignores presses on all buttons of a node for <see cref="Moment"/> seconds. For content that has just appeared or
    /// moved: the player may have meant what was there before.
    /// </summary>
    public static void Settle(this Node node)
    {
        foreach (var button in node.All<PushButton>())
            button.Pause(Moment);
    }
}
