namespace Dorvane.Client.Windows;

/// <summary>
/// The rules of the message box: what it shows and does for each kind of message. Each feature registers its own kinds
/// at the start of the client.
/// </summary>
public sealed class MessageAnswers
{
    private readonly Dictionary<MssageType, Func<MessageAsk, MessageRule>> m_Rules = [];

    public void On(MssageType kind, Func<MessageAsk, MessageRule> rule) => m_Rules.Add(kind, rule);

    /// <summary>Returns the rule for a message. A kind without a registered rule only shows its text.</summary>
    public MessageRule Find(MssageType kind, in MessageAsk ask) =>
        m_Rules.TryGetValue(kind, out var rule) ? rule(ask) : new(0);
}
