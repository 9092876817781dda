using System.Numerics;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Text;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Handles text from the keyboard and from input methods. The <see cref="FieldText"/> on the same node shows it.
/// </summary>
public sealed class TextField : TouchArea, IKeyTarget
{
    private TextEdit m_Edit = new();
    private FieldKind m_Kind;
    private string m_Unfinished = "";

    /// <summary>When the text or the caret last changed, as a timestamp of the host's clock.</summary>
    private long m_ChangedAt;

    /// <summary>Raised when the player changes the text, not when code sets it.</summary>
    public event Action<string>? Changed;

    /// <summary>
    /// Raised when the player presses Enter. Without a handler, Enter moves the focus to the next field.
    /// </summary>
    public event Action<string>? Submitted;

    /// <summary>Raised when the field loses the focus.</summary>
    public event Action? Left;

    public string Text
    {
        get => m_Edit.Text;
        set
        {
            m_Edit.Set(value);
            ShowText();
        }
    }

    public FieldKind Kind
    {
        get => m_Kind;
        set
        {
            m_Kind = value;
            m_Edit.Allows = value switch
            {
                FieldKind.Any => null,
                FieldKind.Digits => char.IsAsciiDigit,
                _ => static sign => sign is > ' ' and <= '~',
            };
        }
    }

    /// <summary>Maximum length in UTF-16 chars, as the servers count it; 0 for no limit.</summary>
    public int Limit
    {
        get => m_Edit.Limit;
        set => m_Edit.Limit = value;
    }

    /// <summary>Shown while the field is empty.</summary>
    public string Hint { get; set; } = "";

    /// <summary>
    /// Returns the hint for each new copy of the field, since the language may have changed since the template was
    /// made. Null if copies keep the template's hint.
    /// </summary>
    public Func<string>? HintSource { get; set; }

    public bool HasFocus { get; private set; }

    /// <summary>
    /// The text as it is shown: a password as dots, and the unfinished text of an input method inserted at the caret.
    /// </summary>
    internal string Shown { get; private set; } = "";

    internal Range Unfinished => m_Edit.SelectionStart..(m_Edit.SelectionStart + m_Unfinished.Length);

    internal Range Selected => m_Unfinished.Length > 0 ? default : m_Edit.SelectionStart..m_Edit.SelectionEnd;

    internal int Caret => m_Unfinished.Length > 0 ? Unfinished.End.Value : m_Edit.Caret;

    /// <summary>True while the blinking caret is visible. It stays visible while the player types.</summary>
    internal bool IsCaretLit => Host.Clock.GetElapsedTime(m_ChangedAt).TotalSeconds % 1 < 0.6;

    private IHost Host => Node.Stage!.Host;

    public bool Take(in InputEvent input)
    {
        var before = m_Edit.Text;
        // While there is unfinished text, the input method uses the keys.
        var isUsed = true;
        if (input.Kind == InputKind.Compose)
            m_Unfinished = input.Text;
        else if (input.Kind == InputKind.Text)
        {
            m_Unfinished = "";
            m_Edit.Insert(input.Text);
        }
        else if (m_Unfinished.Length == 0)
            isUsed = HandleKey(input);

        ShowText();
        if (m_Edit.Text != before)
            Changed?.Invoke(m_Edit.Text);
        return isUsed;
    }

    public void FocusChanged(bool hasFocus)
    {
        HasFocus = hasFocus;
        m_Unfinished = "";
        if (hasFocus)
            Host.Typing.Open();
        else
            Host.Typing.Close();
        var sprite = Node.Get<Sprite>();
        if (sprite?.Name is "field" or "field-on")
            sprite.Name = hasFocus ? "field-on" : "field";
        ShowText();
        if (!hasFocus)
            Left?.Invoke();
    }

    protected internal override void Press(bool down)
    {
        if (down)
            PutCaretAtPointer(selects: false);
        base.Press(down);
    }

    protected internal override void Drag(Vector2 by)
    {
        PutCaretAtPointer(selects: true);
        base.Drag(by);
    }

    protected override void Copied()
    {
        base.Copied();
        var text = m_Edit.Text;
        var limit = m_Edit.Limit;
        m_Edit = new() { Limit = limit };
        Kind = m_Kind;
        m_Edit.Set(text);
        Changed = null;
        Submitted = null;
        Left = null;
        HasFocus = false;
        Hint = HintSource?.Invoke() ?? Hint;
    }

    private bool HandleKey(in InputEvent input)
    {
        switch (input.Key)
        {
            case Key.Escape:
                return false;
            case Key.Left or Key.Right:
                m_Edit.Step(input.Key == Key.Left ? -1 : 1, selects: input.Shift);
                break;
            case Key.Home or Key.End:
                m_Edit.MoveTo(input.Key == Key.Home ? 0 : m_Edit.Text.Length, selects: input.Shift);
                break;
            case Key.Backspace or Key.Delete:
                m_Edit.Delete(input.Key == Key.Backspace ? -1 : 1);
                break;
            // Ignores the repeats of a held Enter key: they would submit the text again, or run through all fields.
            case Key.Enter when input.IsRepeat:
                break;
            case Key.Enter when Submitted is not null:
                Submitted(m_Edit.Text);
                break;
            case Key.Enter or Key.Tab:
                FocusNext(input.Shift ? -1 : 1);
                break;
            default:
                if (input.Control)
                    HandleShortcut(input.Key);
                break;
        }
        return true;
    }

    private void HandleShortcut(Key key)
    {
        if (key == Key.A)
            m_Edit.SelectAll();
        if (key == Key.V)
            m_Edit.Insert(Host.Device.Clipboard);

        var isCopy = key is Key.C or Key.X;
        if (!isCopy || m_Edit.Selection.Length == 0 || Kind == FieldKind.Password)
            return;
        Host.Device.Clipboard = m_Edit.Selection;
        if (key == Key.X)
            // Deletes the selection, whatever the side.
            m_Edit.Delete(side: 1);
    }

    private void PutCaretAtPointer(bool selects)
    {
        var shownText = Node.Get<FieldText>();
        if (shownText is not null && m_Unfinished.Length == 0)
            m_Edit.MoveTo(shownText.CharacterAt(Pointer.X), selects);
        ShowText();
    }

    private void FocusNext(int side)
    {
        // Finds the window that contains this field: the nearest pane without a clip. Panes with a clip, such as lists,
        // are only parts of a window.
        var window = Node;
        while (!IsWindow(window) && window.Parent is not null)
            window = window.Parent;
        var fields = window.All<TextField>().Where(field => field.Node.Visible && field.IsOn).ToList();

        // After the last field comes the first one again, and the other way round.
        var index = fields.IndexOf(this) + side;
        var next = fields[(index + fields.Count) % fields.Count];
        Node.Stage!.Touches.Focus = next;
        next.m_Edit.SelectAll();

        static bool IsWindow(Node node) => node.Pane is { Clip: null };
    }

    private void ShowText()
    {
        m_ChangedAt = Node.Stage?.Host.Clock.GetTimestamp() ?? 0;
        var text = m_Edit.Text;
        if (Kind == FieldKind.Password)
            text = new string('•', text.Length);
        if (m_Unfinished.Length == 0)
        {
            Shown = text;
            return;
        }
        var before = text.AsSpan(0, m_Edit.SelectionStart);
        var after = text.AsSpan(m_Edit.SelectionEnd);
        Shown = string.Concat(before, m_Unfinished, after);
    }
}
