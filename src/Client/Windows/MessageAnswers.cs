namespace Dorvane.Client.Windows;

/// <summary>What the message box does for each kind of message. The feature that a kind belongs to says so at the start.</summary>
public sealed class MessageAnswers
{
    private readonly Dictionary<MssageType, Func<MessageAsk, MessageRule>> m_Rules = [];

    public void On(MssageType kind, Func<MessageAsk, MessageRule> rule) => m_Rules.Add(kind, rule);

    /// <summary>A kind that nobody knows only shows its text.</summary>
    public MessageRule Find(MssageType kind, in MessageAsk ask) => m_Rules.TryGetValue(kind, out var rule) ? rule(ask) : new(0);
}
