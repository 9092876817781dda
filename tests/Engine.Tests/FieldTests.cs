/*
 * Tests TextField through the keys, taps and unfinished input that a player would send. The
 * constructor opens a window with three fields, one with a limit, one for a password and one for
 * digits, and each test gets a new stage and window. Results are read in two ways: Text is what
 * the field holds, and Drawn is what a player sees.
 */
using Dorvane.Engine.Headless;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Tests;

public class FieldTests
{
    private readonly TestStage m_Test = Look.NewStage();
    private readonly Node m_Window;

    public FieldTests() =>
        m_Window = m_Test.Open(
            """
            <window size="500x400">
              <field name="Account" limit="8"/>
              <field name="Password" kind="password"/>
              <field name="Age" kind="digits"/>
            </window>
            """
        );

    private TextField Field(string name) => m_Window.At(name).Need<TextField>();

    /// <summary>
    /// Draws the whole stage and returns its letters, so the other two fields must be empty, or
    /// their text would appear as well.
    /// </summary>
    private string Drawn()
    {
        var canvas = new RecordingCanvas();
        m_Test.Stage.Draw(canvas);
        return canvas.Letters;
    }

    [Fact]
    public void Typing_selecting_and_the_clipboard_never_split_a_character()
    {
        var field = Field("Account");
        m_Test.Tap("Account");
        // The second character takes two chars in a string. Left steps back over the a, and Shift
        // with Left selects both halves together, so the cut takes the whole character.
        m_Test.Type("海𠮷a");
        m_Test.Press(Key.Left);
        m_Test.Press(Key.Left, shift: true);
        m_Test.Press(Key.X, control: true);
        Assert.Equal(("海a", "𠮷"), (field.Text, m_Test.Host.Device.Clipboard));

        m_Test.Press(Key.End);
        m_Test.Press(Key.V, control: true);
        m_Test.Press(Key.V, control: true);
        m_Test.Press(Key.V, control: true);
        // The limit of 8 counts chars: 2 for the first two characters and 3 * 2 for the pasted
        // ones. The field is full now, so the typing below changes nothing.
        Assert.Equal("海a𠮷𠮷𠮷", field.Text);
        m_Test.Type("龙𠮷");
        Assert.Equal("海a𠮷𠮷𠮷", field.Text);

        // Backspace frees two chars, which leaves 6 in use. The first sign makes 7, the line break
        // is dropped, and the next character needs two chars where one is left. Typing ends there,
        // although the last sign alone would have fitted.
        m_Test.Press(Key.Backspace);
        m_Test.Type("一\n𠮷二");
        Assert.Equal("海a𠮷𠮷一", field.Text);

        m_Test.Press(Key.A, control: true);
        m_Test.Type("新");
        Assert.Equal("新", field.Text);
    }

    [Fact]
    public void Unfinished_text_shows_at_the_caret_and_is_no_text_yet()
    {
        var field = Field("Account");
        m_Test.Tap("Account");
        m_Test.Type("你们");
        m_Test.Press(Key.Left);
        // The caret is between the two characters. While text is being composed, Backspace must
        // not delete what is in front of it.
        m_Test.Stage.Touches.Take(new(InputKind.Compose, Text: "hao"));
        m_Test.Press(Key.Backspace);
        Assert.Equal(("你们", "你hao们"), (field.Text, Drawn()));

        // The finished character takes the place of the unfinished letters.
        m_Test.Type("好");
        Assert.Equal("你好们", field.Text);

        // When the field loses the focus, unfinished text is thrown away and not taken over.
        m_Test.Stage.Touches.Take(new(InputKind.Compose, Text: "ma"));
        m_Test.Stage.Touches.Focus = null;
        m_Test.Step();
        Assert.Equal("你好们", Drawn());
    }

    [Fact]
    public void Tab_and_Enter_lead_on_and_each_field_takes_its_own_signs()
    {
        var sent = "";
        Field("Age").Submitted += text => sent = text;
        m_Test.Tap("Account");
        m_Test.Press(Key.Tab);
        // The password field drops the space and the Chinese character, and copying from it leaves
        // the clipboard empty. Enter then leads to the digits, where the x is dropped and the next
        // Enter submits.
        m_Test.Type("a 密b");
        m_Test.Press(Key.C, control: true);
        m_Test.Press(Key.Enter);
        m_Test.Type("2x7");
        m_Test.Press(Key.Enter);
        Assert.Equal(("ab", "27", ""), (Field("Password").Text, sent, m_Test.Host.Device.Clipboard));
        Assert.Equal("••27", Drawn());

        sent = "";
        // A held Enter repeats, and a repeat must not submit a second time.
        m_Test.Stage.Touches.Take(new(InputKind.Key, Key: Key.Enter, IsRepeat: true));
        m_Test.Step();
        Assert.Equal("", sent);

        // Tab in the last field goes round to the first.
        m_Test.Press(Key.Tab);
        Assert.True(Field("Account").HasFocus);
    }

    [Fact]
    public void Escape_still_closes_the_window_while_letters_belong_to_the_field()
    {
        m_Test.Tap("Account");
        m_Test.Press(Key.Space);
        // The field keeps the space for itself, so the rest of the stage doesn't see it as a key
        // that went down.
        Assert.False(m_Test.Stage.Touches.WentDown(Key.Space));
        m_Test.Press(Key.Escape);
        Assert.True(m_Test.Stage.Touches.WentDown(Key.Escape));
    }
}
