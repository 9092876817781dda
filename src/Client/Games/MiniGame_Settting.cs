using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games;

/// <summary>
/// Volume window of the sub-games. Changes apply at once, but are saved only if the player closes the window himself.
/// <code>
/// private readonly MiniGame_Settting m_Sound = new();
/// m_Options.Clicked += () => m_Sound.OpenUI(OpenUIStyle.ScaleFade);
/// m_Sound.ShutDown();   // with the game
/// </code>
/// </summary>
[Layout("ExtraRes/UI/Predab/", "MiniGame_Settting")]
public sealed class MiniGame_Settting : BaseWnd
{
    [At("Effects/Slider")] private readonly Slider m_BGMSlider = null!;
    [At("Music/Slider")] private readonly Slider m_NormalSlider = null!;

    protected override bool IsPopUp => true;

    private static GlobalAudioMgr Sound => GlobalAudioMgr.Instance;

    protected override void InitAndBindEvent()
    {
        m_BGMSlider.Value = Sound.BgValue;
        m_NormalSlider.Value = Sound.Value;
        m_BGMSlider.Changed += Sound.SetBGMusicVolue;
        m_NormalSlider.Changed += Sound.SetMusicVolue;
    }

    protected override void OnClose()
    {
        Sound.SaveAudioValue();
        base.OnClose();
    }
}
