/*
 * Checks two things that outlast a single window: the volume chosen in the settings, and the place
 * of a panel that makes way for an on-screen keyboard. Both tests drive the real singletons
 * through a headless client, changing the input first, stepping the client, and then reading the
 * resulting value or position.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.Lobby;

public sealed class SettingsTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();

    private static GlobalAudioMgr Audio => GlobalAudioMgr.Instance;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void A_volume_is_heard_at_once_and_kept_by_the_close_button_only()
    {
        foreach (var isKept in (ReadOnlySpan<bool>)[true, false])
        {
            GlobalHallUIMgr.Instance.ShowSettingWind();
            m_Client.Step(20);
            // The distances differ because the second pass starts with the volume that the first
            // one stored. Were both drags to end at the same value, reloading would yield it
            // again, and the pass without the close button would fail.
            m_Client.Player.Drag("SettingWind/Music/Slider", new(isKept ? 60 : 400, 0));
            var chosen = Audio.Value;
            Assert.NotEqual(0.25f, chosen);
            if (isKept)
                m_Client.Player.Tap("SettingWind/CloseBtn");
            else
                GlobalHallUIMgr.Instance.ShutDown();
            m_Client.Step(20);
            Assert.Null(m_Client.Stage.Find("SettingWind/Music"));
            // Loading replaces the value in memory with the stored one, which shows whether the
            // choice was written.
            Audio.LoadAudioValue();
            Assert.Equal(isKept, Audio.Value == chosen);
        }
    }

    [Theory, InlineData(900, 220.5f), InlineData(600, 0f)]
    public void A_panel_rises_above_an_on_screen_keyboard_and_comes_back(int keyboard, float risen)
    {
        FishConfig.Instance.m_keyboardconfig = new() { IsAndriodActive = true, AndroidOffset = 130 };
        ((Engine.Headless.HeadlessDevice)m_Client.Host.Device).Screen = (2560, 1440);
        // The screen size was changed after the client had started, so the resolution has to be
        // calculated again before the panel is placed.
        Resolution.Instance.GlobalInit();
        var panel = new Node("Panel", SceneObjMgr.Instance.m_UIPanelTransform) { Place = new(5, 10, 0) };
        panel.Add(new ChatViewAdaptMobileKeyBoard { KeyboardHeight = () => keyboard });
        // The field's lower edge is 180 units below the middle of the screen, or -0.5 in world coordinates, with which
        // the component calculates.
        var field = new Node("Field", panel) { Place = new(0, -170, 0) };
        field.Add(new Sprite { Size = new(200, 40) });
        var typed = field.Add(new TextField());
        m_Client.Step(2);

        m_Client.Stage.Touches.Focus = typed;
        m_Client.Step(2);
        // With a height of 900 the panel goes from 10 to 230.5; with 600 it stays at 10. The
        // tolerance allows for rounding in the conversion, whereas the way back below must restore
        // exactly 10.
        Assert.Equal(10 + risen, panel.Place.Y, 0.01f);
        m_Client.Stage.Touches.Focus = null;
        m_Client.Step(2);
        Assert.Equal(10, panel.Place.Y);
    }
}
