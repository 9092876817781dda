using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// Base of the windows of the three tables with a banker: joining, leaving, and what else they share. A derived class
/// creates its parts in InitAndBindEvent, and calls <see cref="ShowAll"/> when the player joins, when a round begins,
/// and at the end of a result show.
/// </summary>
public abstract partial class BankerWnd : BaseWnd, ISubGame
{
    /// <summary>The gold that the window shows for each user ID.</summary>
    private readonly Dictionary<uint, uint> m_ShownGold = [];
    private readonly Request m_HallRequest = new();

    public abstract GameKind Kind { get; }

    public virtual string? NewsBar => null;

    public abstract uint PayPosition { get; }

    public abstract RoleBanker Table { get; }

    public abstract BankerStyle Style { get; }

    /// <summary>
    /// Index of the chip that the player chose last; -1 if he hasn't chosen one since he logged on. The wheel lowers it
    /// if he can't pay that chip any more.
    /// </summary>
    public int LastChip { get; set; } = -1;

    /// <summary>
    /// True while the window keeps showing the players' old gold: the new amounts would give the result away before it
    /// has been shown.
    /// </summary>
    public virtual bool HidesNewGold => false;

    /// <summary>
    /// True while the window keeps showing the banker as he was, for the same reason as <see cref="HidesNewGold"/>.
    /// </summary>
    public virtual bool HidesNewBanker => false;

    /// <summary>
    /// Whether to show the banker's gains and losses also when the hall reports them between result shows, and not only
    /// at the end of a show.
    /// </summary>
    public virtual bool TellsBankerGain => false;

    /// <inheritdoc cref="RoleBanker.OwnBets"/>
    public IReadOnlyList<uint> OwnBets => Table.OwnBets;

    public long OwnSum => Table.OwnSum;

    internal List<BankerPart> Parts { get; } = [];

    protected override PanleLayer Layer => PanleLayer.MiniGame;

    protected override bool IsPopUp => true;

    /// <summary>True while a player with bets on the table may not leave.</summary>
    protected abstract bool KeepsBettors { get; }

    public bool Join() => Table.OnJoinRoom();

    public bool MayJoin() => Table.MayJoin();

    public void Rejoin()
    {
        if (!Table.OnJoinRoom())
            ShutDown();
    }

    /// <summary>
    /// Sends a request about the banker or the queue, but only one at a time: the hall would refuse the second of two
    /// equal ones, and the player would be told.
    /// </summary>
    /// <param name="ask">Sends the request; false if it wasn't sent.</param>
    public void AskHall(Func<bool> ask)
    {
        if (m_BaseWndObject is not { } window || m_HallRequest.IsOpen)
            return;
        if (!ask())
            return;
        m_HallRequest.Begin(window, static () => Tip("MiniGame_NoAnswer", 3));
        foreach (var part in Parts)
            part.DisableButtonsUntil(m_HallRequest);
    }

    public void ForgetLastBet() => LastChip = -1;

    /// <summary>Closes the window and its sheets, and returns to the lobby's music.</summary>
    public override void ShutDown()
    {
        if (m_BaseWndObject is not null)
        {
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound2);
            foreach (var sheet in Parts.OfType<BankerSheet>())
                sheet.Close();
        }
        base.ShutDown();
    }

    public virtual void Update(float delta) { }

    /// <summary>Updates all parts to the table's present state.</summary>
    public void ShowAll()
    {
        foreach (var part in Parts)
            part.Show();
    }

    /// <summary>
    /// A player's gold as it may be shown: during a result show, what he had before it. Empty for a player who has come
    /// since then.
    /// </summary>
    public string GoldToShow(BankerRoleInfo who, Money style) =>
        who.dwUserID == PlayerRole.Instance.RoleMe.GetUserID()
            ? OwnGoldToShow(style)
            : GoldToShow(who.dwUserID, who.GlobelSum, style);

    /// <summary>The player's own gold as it may be shown. Several parts of the window show it.</summary>
    public string OwnGoldToShow(Money style) =>
        GoldToShow(PlayerRole.Instance.RoleMe.GetUserID(), PlayerRole.Instance.RoleMe.GetGlobel(), style);

    /// <summary>
    /// A user's VIP level. For others, it is the one that the hall sent last. The player's own may have risen since, so
    /// it is read from his account.
    /// </summary>
    public static byte LevelOf(BankerRoleInfo who) =>
        who.dwUserID == PlayerRole.Instance.RoleMe.GetUserID()
            ? PlayerRole.Instance.RoleMe.GetVipLevel()
            : who.VipLevel;

    /// <summary>Shows a label with what the banker has won or lost, if the table has one.</summary>
    public virtual void ShowBankerGain(long gain) { }

    /// <summary>Opens a message box. An @ in its text is replaced by <paramref name="what"/>.</summary>
    public void ShowMessageBox(string key, MssageType kind, object? what = null, params ReadOnlySpan<object?> more)
    {
        var template = StringTable.Instance.GetString(key, more);
        var value = Convert.ToString(what, CultureInfo.InvariantCulture);
        var text = template.Replace("@", value, StringComparison.Ordinal);
        GlobalEffectMgr.Instance.ShowMessageBox(text, kind, roomId: 0, exData: 0);
    }

    /// <summary>
    /// Registers a listener for an event of this table. The same event of another table doesn't reach it.
    /// </summary>
    internal void Hear<T>(IOwner owner, Action<T> listener)
        where T : tagBankerEvent
    {
        News.Instance.Hear<T>(owner, e =>
        {
            if (e.Table == Table)
                listener(e);
        });
    }

    /// <summary>
    /// Registers the table when the program starts: its window will open when the hall lets the player in, and the
    /// answers to its message boxes will be handled.
    /// </summary>
    internal void Register(GlobalHallUIMgr windows, News news)
    {
        PlayerRole.Instance.RoleMiNiGame.Add(Table);
        windows.GameLogicMgr.Add(this);
        const int oneAnswerLayout = 0;
        const int twoAnswersLayout = 2;
        windows.Answers.On(Style.CanNotExit, static _ => new MessageRule(oneAnswerLayout));
        windows.Answers.On(Style.Exit, _ => new MessageRule(twoAnswersLayout, Confirm: OnLeavingConfirmed));
        windows.Answers.On(Style.SnatchHost, _ => new MessageRule(oneAnswerLayout, Confirm: PayForFirstPlace));
        news.Hear<tagBankerJoin>(e =>
        {
            if (e.Table != Table)
                return;
            // The player may have gone elsewhere before the hall let him in.
            if (!windows.GameLogicMgr.TryLetIn(this))
                return;
            OpenUI(OpenUIStyle.None);
            ShowJoinedTable(e.TableUpdateSec);
        });

        void PayForFirstPlace() => AskHall(Table.OnRoleGetWriteBankerFirstSeat);
    }

    protected static void PlaySound(OrdianryMusic sound) => GlobalAudioMgr.Instance.PlayOrdianryMusic(sound);

    /// <summary>Shows the table in the state that the player finds when he joins.</summary>
    /// <param name="seconds">Seconds left in that state.</param>
    protected abstract void ShowJoinedTable(byte seconds);

    protected override void InitAndBindEvent()
    {
        Parts.Clear();
        m_ShownGold.Clear();
        m_HallRequest.End();
        // Ignores presses on the betting areas for a moment: the player may still be pressing the game's tile in the
        // lobby.
        m_BaseWndObject!.Find("Areas")?.Settle();
        News.Instance.Hear<BankerRefusal>(m_BaseWndObject!, OnNotLetIn);
        News.Instance.Hear<BankerAnswer>(m_BaseWndObject!, OnRequestAnswered);
        Hear<tagBankerVipSeatChange>(m_BaseWndObject!, OnVipSeatChange);
        Hear<tagBankerBeLeaveVip>(m_BaseWndObject!, OnVipSeatLost);
    }

    private void OnNotLetIn(BankerRefusal refusal)
    {
        if (refusal.Table == Table)
            ShutDown();
    }

    private void OnRequestAnswered(BankerAnswer answer)
    {
        if (answer.Table == Table)
            m_HallRequest.End();
    }

    private void OnVipSeatChange(tagBankerVipSeatChange change)
    {
        var wasRefused = !change.Result;
        if (wasRefused)
            ShowMessageBox("UOM_Brolla_JoinVip_Fail2", MssageType.Brolla_UpHostFail_Tips);
    }

    private void OnVipSeatLost(tagBankerBeLeaveVip loss)
    {
        var newGuest = loss.DestRoleInfo.NickName;
        ShowMessageBox("UOM_Brolla_JoinVip_Fail3", MssageType.Brolla_UpHostFail_Tips, newGuest);
    }

    private string GoldToShow(uint user, uint currentGold, Money style)
    {
        if (!HidesNewGold)
            m_ShownGold[user] = currentGold;
        return m_ShownGold.TryGetValue(user, out var gold) ? style.Write(gold) : "";
    }
}
