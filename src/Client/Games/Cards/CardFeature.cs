using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Cards;

/// <summary>Adds the card table to the lobby, and handles the one message box that all tables with a banker share.</summary>
internal sealed class CardFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.Answers.On(MssageType.Brolla_UpHostFail_Tips, _ => new(3, () => windows.ShowPayWnd(PayType.Gold)));
        new GameBrollaUI().Begin(windows, news);
    }
}
