using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// The window of a table with a banker: its way in and out, and what all three share. A table makes the parts that it has in InitAndBindEvent, and then
/// calls <see cref="ShowAll"/>.
/// </summary>
public abstract class BankerWnd : BaseWnd, ISubGame
{
    private readonly Dictionary<uint, uint> m_Gold = [];
    private readonly Request m_Wish = new();
    private Action? m_Go;

    public abstract GameKind Kind { get; }

    public virtual string? NewsBar => null;

    public abstract uint PayPosition { get; }

    public abstract RoleBanker Table { get; }

    public abstract BankerStyle Style { get; }

    /// <summary>The chip that the player took last in this run, or -1.</summary>
    public int LastChip { get; set; } = -1;

    /// <summary>A show would be given away by the gold of players, or by that of the banker: they stay as they were.</summary>
    public virtual bool HoldsGold => false;

    public virtual bool HoldsBanker => false;

    /// <summary>What the banker wins or loses is told as soon as the hall says it, and not only after a show.</summary>
    public virtual bool TellsBankerGain => false;

    /// <inheritdoc cref="RoleBanker.OwnBets"/>
    public IReadOnlyList<uint> OwnBets => Table.OwnBets;

    public long OwnSum => Table.OwnSum;

    internal List<BankerPart> Parts { get; } = [];

    protected override PanleLayer Layer => PanleLayer.MiniGame;

    protected override bool IsPopUp => true;

    /// <summary>With bets on the table he has to stay, at least as long as this says.</summary>
    protected abstract bool KeepsBettors { get; }

    public bool Join() => Table.OnJoinRoom();

    public void LeaveTable() => Table.OnLeaveTable();

    /// <summary>A place in line that he has paid for waits for him: he goes on without a question.</summary>
    public bool LeaveBankerSeat()
    {
        if (Table is { IsInLine: true, HasPaidForPlace: true })
            return false;
        if (Table.IsInLine)
            Table.OnRoleLeaveWriteBankerList();
        return true;
    }

    public bool MayJoin() => Table.MayJoin();

    public void Rejoin()
    {
        if (!Table.OnJoinRoom())
            ShutDown();
    }

    /// <summary>His bets are paid while he is away. The bank, and his place in line for it, can't wait so long.</summary>
    public void CallAway(Action go) => Go(!Table.IsInLine ? go : () =>
    {
        Leave();
        go();
    });

    /// <summary>Who has paid for his place is asked first.</summary>
    public void LeaveQueue()
    {
        if (Table.HasPaidForPlace)
            Go(() => Wish(Table.OnRoleLeaveWriteBankerList));
        else
            Wish(Table.OnRoleLeaveWriteBankerList);
    }

    /// <summary>Asks the hall for something about the bank. One such wish after the other: the second of two alike would be refused, and say so.</summary>
    /// <param name="ask">False where it is not even asked.</param>
    public void Wish(Func<bool> ask)
    {
        if (m_BaseWndObject is not { } window || m_Wish.IsOpen || !ask())
            return;
        m_Wish.Begin(window, static () => Tip("MiniGame_NoAnswer", 3));
        foreach (var part in Parts)
            part.Await(m_Wish);
    }

    public void ForgetLastBet() => LastChip = -1;

    /// <summary>The lobby has its own tune.</summary>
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

    public virtual void Update(float delta)
    {
    }

    /// <summary>Shows all parts as the table is now.</summary>
    public void ShowAll()
    {
        foreach (var part in Parts)
            part.Show();
    }

    /// <summary>Somebody's gold as it may be shown: during a show what he had before. Nothing for who has come since then.</summary>
    public string GoldOf(BankerRoleInfo who, Money style) =>
        who.dwUserID == PlayerRole.Instance.RoleMe.GetUserID() ? OwnGold(style) : GoldOf(who.dwUserID, who.GlobelSum, style);

    /// <summary>The player's own, which he sees in more than one place.</summary>
    public string OwnGold(Money style) => GoldOf(PlayerRole.Instance.RoleMe.GetUserID(), PlayerRole.Instance.RoleMe.GetGlobel(), style);

    /// <summary>Somebody's VIP level. The table remembers the one with which he took his place, and the player's own may have risen since.</summary>
    public static byte LevelOf(BankerRoleInfo who) => who.dwUserID == PlayerRole.Instance.RoleMe.GetUserID() ? PlayerRole.Instance.RoleMe.GetVipLevel() : who.VipLevel;

    /// <summary>What the banker has won or lost floats up, where the table shows that.</summary>
    public virtual void ShowBankerGain(long gain)
    {
    }

    /// <summary>Says something with a sum in it, where the text has an @.</summary>
    public void Ask(string key, MssageType kind, object? what = null, params ReadOnlySpan<object?> more) => GlobalEffectMgr.Instance.ShowMessageBox(
        StringTable.Instance.GetString(key, more).Replace("@", Convert.ToString(what, CultureInfo.InvariantCulture), StringComparison.Ordinal), kind, 0, 0);

    /// <summary>What happens at this table, and not at another one.</summary>
    internal void Hear<T>(IOwner owner, Action<T> listener) where T : tagBankerEvent => News.Instance.Hear<T>(owner, e =>
    {
        if (e.Table == Table)
            listener(e);
    });

    /// <summary>A table's door: its window opens when the hall has let the player in, and the message box knows its questions.</summary>
    internal void Begin(GlobalHallUIMgr windows, News news)
    {
        PlayerRole.Instance.RoleMiNiGame.Add(Table);
        windows.GameLogicMgr.Add(this);
        windows.Answers.On(Style.CanNotExit, static _ => new(0));
        windows.Answers.On(Style.Exit, _ => new(2, LeaveLine));
        windows.Answers.On(Style.SnatchHost, _ => new(0, () => Wish(Table.OnRoleGetWriteBankerFirstSeat)));
        news.Hear<tagBankerJoin>(e =>
        {
            if (e.Table != Table || !windows.GameLogicMgr.Comes(this))
                return;
            OpenUI(OpenUIStyle.None);
            Enter(e.TableUpdateSec);
        });
    }

    protected static void Play(OrdianryMusic sound) => GlobalAudioMgr.Instance.PlayOrdianryMusic(sound);

    /// <summary>Shows the table as the player finds it.</summary>
    /// <param name="seconds">Left in its state.</param>
    protected abstract void Enter(byte seconds);

    protected override void InitAndBindEvent()
    {
        Parts.Clear();
        m_Gold.Clear();
        m_Wish.End();
        // Whoever presses its tile until the table is here doesn't bet yet.
        m_BaseWndObject!.Find("Areas")?.Settle();
        News.Instance.Hear<BankerRefusal>(m_BaseWndObject!, refusal =>
        {
            if (refusal.Table == Table)
                ShutDown();
        });
        News.Instance.Hear<BankerAnswer>(m_BaseWndObject!, answer =>
        {
            if (answer.Table == Table)
                m_Wish.End();
        });
        Hear<tagBankerVipSeatChange>(m_BaseWndObject!, e =>
        {
            if (!e.Result)
                Ask("UOM_Brolla_JoinVip_Fail2", MssageType.Brolla_UpHostFail_Tips);
        });
        Hear<tagBankerBeLeaveVip>(m_BaseWndObject!, e => Ask("UOM_Brolla_JoinVip_Fail3", MssageType.Brolla_UpHostFail_Tips, e.DestRoleInfo.NickName));
    }

    /// <summary>The player wants to go.</summary>
    protected override void OnClose()
    {
        if (OwnSum > 0 && KeepsBettors)
            Ask("UOM_Brolla_LeaveRoom", Style.CanNotExit);
        else
            Go(Leave);
    }

    private void Go(Action go)
    {
        m_Go = go;
        if (Table.IsBanker)
            Ask("UOM_Car_HostCantLeave", Style.CanNotExit);
        else if (Table.IsInLine)
            Ask(Table.HasPaidForPlace ? "Banker_LeavePaid" : "UOM_Brolla_HostLeave", Style.Exit);
        else
            go();
    }

    private string GoldOf(uint user, uint now, Money style)
    {
        if (!HoldsGold)
            m_Gold[user] = now;
        return m_Gold.TryGetValue(user, out var gold) ? style.Write(gold) : "";
    }

    /// <summary>Who was in line when he was asked may be the banker by now.</summary>
    private void LeaveLine()
    {
        if (Table.IsBanker)
            OnClose();
        else
            m_Go?.Invoke();
    }

    /// <summary>He wants to go. Who is in line gives that up by himself, and with it what he has paid for the first place.</summary>
    private void Leave()
    {
        if (Table.IsInLine)
            Table.OnRoleLeaveWriteBankerList();
        Table.OnLeaveTable();
        ShutDown();
    }
}
