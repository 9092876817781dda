using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Settings;

/// <summary>
/// The volume settings. The sliders take effect at once; the close button saves the volumes for the next start.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "SettingWind")]
public sealed class SettingWind : BaseWnd
{
    [At("Music/Slider")] private readonly Slider m_Music = null!;
    [At("Sounds/Slider")] private readonly Slider m_Sounds = null!;

    private static GlobalAudioMgr Audio => GlobalAudioMgr.Instance;

    protected override void InitAndBindEvent()
    {
        m_Music.Value = Audio.Value;
        m_Sounds.Value = Audio.BgValue;
        m_Music.Changed += Audio.SetMusicVolue;
        m_Sounds.Changed += Audio.SetBGMusicVolue;
    }

    protected override void OnClose()
    {
        Audio.SaveAudioValue();
        GlobalHallUIMgr.Instance.CloseSettingWind();
    }
}
