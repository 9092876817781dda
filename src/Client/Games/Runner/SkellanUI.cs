using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Engine.Input;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Physics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Runner;

/// <summary>
/// Penguin Run: a small penguin glides through sunken halls until it touches something. Between two runs the ranking
/// window covers the game.
/// </summary>
[Layout("SkellanRes/Prefab/UI/", "Skellan")]
public sealed partial class SkellanUI : BaseWnd, ISubGame
{
    private const float StartSeconds = 3;

    /// <summary>
    /// Longest step of the game in seconds. After a longer frame the run continues as if only this much time had
    /// passed, since the player couldn't steer.
    /// </summary>
    private const float LongestFrame = 0.1f;

    private readonly Request m_Reply = new();
    private readonly SkellanRank m_Rank = new();

    [At("Scene")] private readonly Node m_Scene = null!;
    [At("Top/Back")] private readonly Node m_Back = null!;
    [At("Center/StartTimes")] private readonly Sprite m_StartTimeSprite = null!;
    [At("Center/Scores")] private readonly Node m_Scores = null!;
    [At("Center/Scores/CurDistance")] private readonly Label m_CurDistance = null!;
    [At("Center/Scores/LastDistance")] private readonly Label m_LastDistance = null!;
    [At("Center/ExitPanel")] private readonly Node m_ExitPanel = null!;
    [At("Center/ExitPanel/ExitTime")] private readonly Label m_ExitTimeLabel = null!;

    private SkellanManager m_Run = null!;
    private SkellanScene m_World = null!;

    /// <summary>True after the player has asked for a run, until the hall starts it.</summary>
    private bool m_IsRunRequested;

    /// <summary>Seconds left of the countdown before a run; null at other times.</summary>
    private float? m_StartSecondsLeft;

    /// <summary>Seconds until a paused game closes by itself; null if it isn't paused.</summary>
    private float? m_PauseSecondsLeft;

    /// <summary>The distance that the label shows; null if the labels must be written again.</summary>
    private uint? m_ShownScore;

    public GameKind Kind => GameKind.GameKind_Skellan;

    public uint PayPosition => 202;

    protected override PanleLayer Layer => PanleLayer.MiniGame;

    private static RoleSkellan Room => RoleSkellan.Instance;

    public bool MayJoin() => RoleSkellan.MayJoin();

    public bool Join() => Room.OnJoinRoom();

    /// <summary>
    /// Tells the hall that the player leaves, if the game's window isn't open. An open one does it in
    /// <see cref="ShutDown"/>.
    /// </summary>
    public void LeaveTable()
    {
        if (m_BaseWndObject is null)
            Room.OnLeaveRoom();
    }

    public void Update(float delta)
    {
        if (m_BaseWndObject is null)
            return;
        delta = Math.Min(delta, LongestFrame);
        // Pauses the run when a window opens over it.
        if (!Speakers.Instance.MaySpeak(Speaker.Run))
            TakeBreak();
        CountDownToStart(delta);
        m_Run.Update(delta);
        m_World.Update(delta);
        SetCurDistance();
        CountDownToExit(delta);
    }

    public void TakeBreak()
    {
        if (m_BaseWndObject is null || m_PauseSecondsLeft is not null)
            return;
        var isStarting = m_StartSecondsLeft is not null;
        if (isStarting || m_Run.IsRunning)
            ShowExitPanel();
    }

    /// <summary>Closes the game. A run in progress ends, and its distance so far is reported to the hall.</summary>
    public override void ShutDown()
    {
        if (m_BaseWndObject is not null)
        {
            m_Run.StopGame();
            m_Reply.End();
            m_Rank.ShutDown();
            Room.OnLeaveRoom();
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound2);
        }
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        m_IsRunRequested = false;
        m_StartSecondsLeft = null;
        m_PauseSecondsLeft = null;
        m_ShownScore = null;
        Room.OldScore.LoadOldScore();
        var bodies = new Bodies();
        var player = new SkellanPlayer(RoleSkellan.Config, bodies, SkellanScene.PlaceOf(m_Scene));
        m_Run = new(RoleSkellan.Config, player);
        m_World = new(m_Scene, m_Run, player, bodies);
        m_Run.Over += ReportRun;
        var touch = m_BaseWndObject!.Need<TouchArea>();
        touch.TakesEveryPress = true;
        touch.Pressed += player.Touch;

        m_BaseWndObject!.OnClick("Top/Back", ShowExitPanel);
        m_BaseWndObject!.OnClick("Center/ExitPanel/confirmBtn", ShutDown);
        m_BaseWndObject!.OnClick("Center/ExitPanel/CancelBtn", HideExitPanel);
        m_BaseWndObject!.OnClick("Center/ResultPanel/confirmBtn", ShowRank);
        m_BaseWndObject!.OnClick("Center/ResultPanel/ReturnBtn", ShutDown);
        Hear<MC_Pkt_SkellanGameStart>(_ => StartGame());
        Hear<MC_Pkt_SkellanGameOver>(OnGameOver);
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectSkellan);
        ShowRank();
    }

    private void OnGameOver(MC_Pkt_SkellanGameOver over)
    {
        m_Reply.End();
        // The reply came after the timeout, which has already returned the player to the ranking.
        if (m_Rank.IsShow())
            return;
        if ((ESkellanGameOverResult)over.byResult == ESkellanGameOverResult.SkellanGameOverResult_OK)
            ShowResult();
        else
            ShowRank();
    }

    /// <summary>
    /// Shows the ranking before and after a run, and also when the hall has rejected a run or hasn't answered.
    /// </summary>
    private void ShowRank()
    {
        m_PauseSecondsLeft = null;
        Node[] hidden = [m_Back, m_ExitPanel, m_ResultPanel, m_Scores];
        foreach (var node in hidden)
            node.Shown = false;
        m_Rank.Show(AskForRun, ShutDown);
    }

    private void AskForRun()
    {
        if (!Room.OnStartGame())
            return;
        m_Rank.ShutDown();
        ShowScores();
        m_IsRunRequested = true;
        m_Reply.Begin(m_BaseWndObject!, ReturnToRanking);
    }

    /// <summary>Returns to the ranking because the hall hasn't answered.</summary>
    private void ReturnToRanking()
    {
        Tip("MiniGame_NoAnswer", 3);
        ShowRank();
    }

    /// <summary>
    /// Starts the countdown when the hall has taken the fee. A late reply still counts, but a repeated one is ignored.
    /// </summary>
    private void StartGame()
    {
        if (!m_IsRunRequested)
            return;
        m_IsRunRequested = false;
        m_Reply.End();
        m_Rank.ShutDown();
        ShowScores();
        m_World.Begin();
        m_StartSecondsLeft = StartSeconds;
        m_StartTimeSprite.Node.Shown = true;
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.SkellanTimeCount);
    }

    private void CountDownToStart(float delta)
    {
        if (m_StartSecondsLeft is not { } left || m_PauseSecondsLeft is not null)
            return;
        left -= delta;
        m_StartSecondsLeft = left;
        m_StartTimeSprite.Name = SkellanScene.DigitPictureOf((int)MathF.Ceiling(left));
        if (left >= 0)
            return;
        m_StartSecondsLeft = null;
        m_StartTimeSprite.Node.Shown = false;
        m_Back.Shown = true;
        m_Run.StartGame();
    }

    private void ReportRun() => m_Reply.Begin(m_BaseWndObject!, () => Room.OnGameOver(m_Run.CurScore), ReturnToRanking);

    /// <summary>
    /// Pauses the run and asks the player whether he wants to leave, unless the penguin has just hit something.
    /// </summary>
    private void ShowExitPanel()
    {
        if (m_Run.IsDying)
            return;
        m_Back.Shown = false;
        m_StartTimeSprite.Node.Shown = false;
        m_ExitPanel.Shown = true;
        m_PauseSecondsLeft = RoleSkellan.Config.PauseTime;
        m_Run.Pause();
    }

    private void HideExitPanel()
    {
        m_PauseSecondsLeft = null;
        m_ExitPanel.Shown = false;
        m_StartTimeSprite.Node.Shown = m_StartSecondsLeft is not null;
        m_Back.Shown = m_Run.IsRunning;
        m_Run.Resume();
    }

    private void CountDownToExit(float delta)
    {
        if (m_PauseSecondsLeft is not { } left)
            return;
        left -= delta;
        m_PauseSecondsLeft = left;
        m_ExitTimeLabel.Text = StringTable.Instance.GetString("ExitTime", (int)MathF.Ceiling(left));
        if (left < 0)
            ShutDown();
    }

    /// <summary>
    /// Shows the distances of this run and of the player's best one. The next frame writes both labels again, even if
    /// this run's distance hasn't changed, since the ranking may have raised the best.
    /// </summary>
    private void ShowScores()
    {
        m_Scores.Shown = true;
        m_ShownScore = null;
    }

    private void SetCurDistance()
    {
        if (m_ShownScore == m_Run.CurScore)
            return;
        m_ShownScore = m_Run.CurScore;
        m_CurDistance.Text = Utility.NumberToStr(m_Run.CurScore);
        m_LastDistance.Text = Utility.NumberToStr(Room.OldScore.oldScore);
    }
}
