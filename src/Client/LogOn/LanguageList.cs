using Dorvane.Client.Config;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>
/// The list of languages below the language button of the first screen. After a change, the client starts again from
/// the update state.
/// </summary>
internal sealed class LanguageList
{
    private Node m_List = null!;
    private Node m_Backdrop = null!;

    private static StringTable Texts => StringTable.Instance;

    public void Init(Node button)
    {
        m_List = button.At("Lang");
        m_Backdrop = button.At("LangBg");
        m_Backdrop.Need<TouchArea>().Clicked += Hide;
        var chosen = Texts.GetLanguage();
        var current = Texts.HasStringTable(chosen) ? chosen : StringTable.DefaultLanguage;
        m_List.At("Grid").Need<Grid>().Fill(FishConfig.Instance.m_LanguageList, ShowLanguage);
        Hide();

        void ShowLanguage(Node row, tagLanguage language)
        {
            row.Name = language.Code;
            row.SetText("Label", language.Title);
            var isCurrent = language.Code == current;
            row.Need<PushButton>().Look = isCurrent ? "row-on" : "row";
            row.OnClick(() => OnClick_Language(language));
            if (isCurrent)
                button.SetText("Label", language.Title);
        }
    }

    /// <summary>Opens the list, or closes it if it is open.</summary>
    public void Toggle() => SetShown(!m_List.Shown);

    public void Hide() => SetShown(false);

    private void SetShown(bool isShown)
    {
        m_Backdrop.Shown = isShown;
        m_List.Shown = isShown;
    }

    private void OnClick_Language(tagLanguage language)
    {
        Hide();
        if (!Texts.HasStringTable(language.Code))
        {
            GlobalHallUIMgr.Instance.ShowSystemTipsUI(Texts.GetString("LanguageNotExist", language.Title), 3, false);
            return;
        }
        Texts.LanguageSwitchNext = language.Code;
        var question = StringTable.Format(Texts.GetStringIn(language.Code, "LanguageSwitch"));
        GlobalEffectMgr.Instance.ShowMessageBox(question, MssageType.LanguageSwitch, roomId: 0, exData: 0);
    }
}
