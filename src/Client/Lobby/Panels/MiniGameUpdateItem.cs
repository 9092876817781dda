using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Panels;

/// <summary>
/// Shows on a sub-game's tile that its files must be downloaded, and the progress. Removes itself when the game is
/// ready to play.
/// </summary>
public sealed class MiniGameUpdateItem(ResType type) : Behaviour
{
    private const float WaitingSpeed = 0.2f;
    private const float FinishSpeed = 0.05f;
    private const float LeastShown = 0.02f;

    /// <summary>
    /// Progress, from 0 to 1, at which the display stops while the download is queued. It differs between games, so
    /// that they don't all stop at the same value.
    /// </summary>
    private readonly float m_FirstShowPercent = 0.2f + 0.05f * ((int)type % 6);
    private float m_ProgressValue;

    private static MiniGameUpdate Packs => MiniGameUpdate.Instance;

    /// <summary>Adds the download display to a tile, unless its game is ready to play.</summary>
    public static void Init(GameKind kind, Node tile)
    {
        var type = MiniGameUpdate.ChangeGameKindToResType(kind);
        if (!Packs.IsNeedUpdate(type))
            return;
        var template = ResManager.Instance.LoadObject<Node>("MiniGameUpdateUI", "HallRes/UI/", ResType.HallRes);
        var display = template?.CopyUnder(tile);
        display?.Add(new MiniGameUpdateItem(type));
    }

    protected override void Start()
    {
        var status = ResManager.Instance.IsExistsRes(type) ? "Update" : "Install";
        Node.SetText("Status", StringTable.Instance.GetString(status));
        Show(0);
    }

    protected override void Update(float seconds)
    {
        m_ProgressValue = NextProgress(seconds);
        if (m_ProgressValue < 1)
        {
            Show(m_ProgressValue);
            return;
        }
        var text = StringTable.Instance.GetString("MiniGameDownLoadEnd");
        GlobalHallUIMgr.Instance.ShowSystemTipsUI(text, 2, bScale: true);
        Node.Drop();
    }

    private float NextProgress(float seconds)
    {
        var isWaiting = Packs.NeedDownList.Contains(type);
        if (isWaiting)
        {
            // Never moves back, even if the progress is already beyond the value at which it stops.
            var end = Math.Max(m_ProgressValue, m_FirstShowPercent);
            return Math.Min(m_ProgressValue + seconds * WaitingSpeed, end);
        }
        if (Packs.CurDownType == type)
        {
            var downloaded = Math.Max(LeastShown, Packs.DownloadProgress(type));
            return Math.Max(m_ProgressValue, downloaded);
        }
        // Not requested: shows the status in place of the progress.
        if (Packs.IsNeedUpdate(type))
            return 0;
        return m_ProgressValue + seconds * FinishSpeed;
    }

    private void Show(float progress)
    {
        Node.At("Status").Shown = progress == 0;
        Node.At("Progress").Shown = progress > 0;
        Node.At("Progress/Ring").Need<Sprite>().Fill = progress;
        Node.SetText("Progress/Percent", $"{(int)(progress * 100)}%");
    }
}
