using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// For what must happen once, however often its button is pressed:
/// <code>m_Collect.Clicked += () => m_Collect.Await&lt;LC_Cmd_GetMailItem&gt;(Mails.GetSystemMailItem(mail));</code>
/// </summary>
public static class ButtonVerbs
{
    /// <summary>Who presses again so soon means what he saw the first time.</summary>
    public const float Moment = 0.6f;

    /// <summary>The hall has been asked: the button is off until its answer is here, or can't come any more.</summary>
    /// <param name="isAsked">False where nothing went out.</param>
    /// <param name="pause">So many seconds longer, where another press would do something else by then, or cost again.</param>
    /// <param name="patience">Less where the hall refuses without a word.</param>
    public static void Await<T>(this PushButton button, bool isAsked = true, float pause = 0, float patience = Request.Patience) where T : NetCmdBase =>
        button.Await<T, T>(isAsked, pause, patience);

    /// <summary>The same where the answer is one of two commands.</summary>
    public static void Await<T, TOther>(this PushButton button, bool isAsked = true, float pause = 0, float patience = Request.Patience) where T : NetCmdBase where TOther : NetCmdBase
    {
        if (!isAsked)
            return;
        var answer = new Request();
        answer.Begin(RunningClient.Current.Stage.World, static () => { }, patience);
        News.Instance.Hear<Answered<T>>(answer, _ => End());
        News.Instance.Hear<Answered<TOther>>(answer, _ => End());
        News.Instance.Hear<LinkBack>(answer, _ => End());
        button.Await(answer);

        void End()
        {
            answer.End();
            if (pause > 0)
                button.Pause(pause);
        }
    }

    /// <summary>The same for a question that somebody else keeps.</summary>
    public static void Await(this PushButton button, Request answer) => button.WaitWhile(() => answer.IsOpen);

    /// <summary>What lies here has just come, or moved up: a press that was meant for what lay there before must not meet it.</summary>
    public static void Settle(this Node node)
    {
        foreach (var button in node.All<PushButton>())
            button.Pause(Moment);
    }
}
