using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Resources.OrdianryMusic;

namespace Dorvane.Client.Games.NineLines;

/// <summary>
/// The bonus wheel: a light runs round a ring of symbols. The player wins if cells in the middle show the symbol at
/// which it stops. A round ends when the light stops at the exit.
/// </summary>
[Layout("TrovRes/Prefab/UI/", "UI_Trov_BonusGame")]
public sealed class UI_Trov_BonusGamex : BaseWnd
{
    private const float FirstStopSeconds = 2.9f;
    private const float SecondsPerCell = 0.1f;
    private const float PauseSeconds = 3;
    private const float WinSeconds = 6;
    private const float FlashSeconds = 5;
    private const float BlinkSeconds = 0.1f;

    // Indexes in m_WinNumberFlash of the markers for three equal cells (from the left or the right) and for four. The
    // other markers belong to the symbols.
    private const int ThreeLeft = 0;
    private const int ThreeRight = 9;
    private const int Four = 10;

    private readonly Request m_Request = new();

    [At("Center/Inside")] private readonly Node m_Inside = null!;
    [At("Center/WinNumberFlash/{0}", 11)] private readonly Node[] m_WinNumberFlash = null!;
    [At("Center/Signs")] private readonly Node m_Signs = null!;
    [At("Center/Flash")] private readonly Node m_Flash = null!;
    [At("Center/AllGet")] private readonly Label m_AllGetLabel = null!;
    [At("Center/AllBet")] private readonly Label m_AllBet = null!;
    [At("Center/GameNumbers")] private readonly Label m_GameNumbers = null!;

    private TrovCells m_CardList = null!;
    private BonusGamexrMove? m_MoveScript;
    private Node[] m_Ring = [];
    private LC_Trov_Cmd_Varnok? m_Reply;
    private float m_Time;

    /// <summary>Gold won on the wheel so far.</summary>
    public long AllGet { get; private set; }

    protected override bool IsPopUp => true;

    public void ShowTrov_BonusGamex(uint bet)
    {
        GlobalAudioMgr.Instance.StopBgMusic();
        AllGet = 0;
        OpenUI(OpenUIStyle.ScaleFade);
        m_AllBet.Text = $"{bet}";
    }

    public void Update(float delta)
    {
        if (m_BaseWndObject is null)
            return;
        m_Time += delta;
        m_CardList.Update(delta);
        m_MoveScript!.Update(delta);
        ShowFlash();
    }

    public override void ShutDown()
    {
        m_Request.End();
        if (m_BaseWndObject is not null)
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBgTrov);
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        var chance = new Random((int)GlobalTimer.Instance.Ticks);
        m_CardList = new(m_Inside, chance);
        m_Ring = BuildRing();
        ShowPays();
        if (m_MoveScript is null)
        {
            // Created only once: in the next game, the light starts where it stops in this one.
            m_MoveScript = new(m_Ring.Length, chance);
            m_MoveScript.Changed += static phase =>
                GlobalAudioMgr.Instance.PlayOrdianryMusic(Trov_BonusGamex_Start + phase);
        }
        Hear<LC_Trov_Cmd_Varnok>(reply =>
        {
            if (!m_Request.IsOpen)
                return;
            m_Request.End();
            m_Reply = reply;
        });
        Hear<LinkBack>(_ => m_Request.Repeat());
        m_BaseWndObject!.Stage!.Schedule.Run(m_BaseWndObject!, PlayRounds());
    }

    private void ShowPays()
    {
        var pays = NinePays.Load();
        for (var symbol = Trov_CardType.HeroHall; symbol < Trov_CardType.Exit; symbol++)
        {
            var sign = m_Signs[symbol - Trov_CardType.HeroHall];
            sign.SetSprite("Symbol", RoleTrov.PictureOf(symbol));
            sign.SetText("Label", $"x{pays?.WheelOne(symbol)}");
        }
    }

    /// <summary>
    /// Creates the ring's nodes and places them as the configuration table says. They are copies of the first one,
    /// which is part of the layout.
    /// </summary>
    private Node[] BuildRing()
    {
        var first = m_Flash[0];
        var size = first.Need<Sprite>().Size;
        var ring = new Node[RoleTrov.Config.Trov_BonusGamex.Count];
        foreach (var (number, place) in RoleTrov.Config.Trov_BonusGamex)
        {
            var node = number == 0 ? first : first.CopyUnder(m_Flash);
            node.Place = first.Place with
            {
                X = first.Place.X + size.X * place.PosX,
                Y = first.Place.Y - size.Y * place.PosY,
            };
            node.SetSprite("Symbol", RoleTrov.PictureOf((Trov_CardType)place.CardID));
            ring[number] = node;
        }
        return ring;
    }

    /// <summary>Shows the running light: its head is the brightest, the trail fades.</summary>
    private void ShowFlash()
    {
        foreach (var place in m_Ring)
            place.At("Light").Shown = false;
        for (var number = BonusGamexrMove.FlashNum - 1; number >= 0; number--)
        {
            var position = m_MoveScript!.PositionOfLight(number);
            if (position < 0)
                continue;
            var light = m_Ring[position].At("Light");
            light.Shown = true;
            light.Alpha = 1 - 0.18f * number;
        }
    }

    private IEnumerable<Wait> PlayRounds()
    {
        while (true)
        {
            m_Reply = null;
            m_Request.Begin(m_BaseWndObject!, RoleTrov.Instance.BonusGamexrStart, GiveUp);
            yield return Wait.Until(() => m_Reply is not null);

            var reply = m_Reply!;
            yield return Wait.For(Roll(reply));

            AllGet = reply.AddScore;
            m_CardList.Stop();
            var stop = RoleTrov.Config.Trov_BonusGamex[(byte)reply.StopPosition];
            var symbol = (Trov_CardType)stop.CardID;
            TweenControl.TweenScaleEffect(m_Ring[reply.StopPosition], 0.3f, 1.3f, 1, isfrom: true, delaytime: 0);
            m_AllGetLabel.Text = $"{AllGet}";
            var isExit = symbol == Trov_CardType.Exit;
            // PlayNumber counts the rounds after the current one, which ends at the exit.
            if (isExit)
                RoleTrov.Instance.PlayNumber--;
            var wasLastRound = isExit && RoleTrov.Instance.PlayNumber < 0;
            if (wasLastRound)
            {
                yield return Wait.Seconds(PauseSeconds);
                ShutDown();
                yield break;
            }

            var markers = MarkersOf(reply.TypeImgID, symbol);
            if (markers.Length == 0)
                yield return Wait.Seconds(PauseSeconds);
            else
                yield return Wait.For(Celebrate(reply.TypeImgID, symbol, markers));
        }
    }

    private void GiveUp()
    {
        Tip("MiniGame_NoAnswer", 2);
        ShutDown();
    }

    /// <summary>Rolls the cells in the middle, and runs the light to its stop.</summary>
    private IEnumerable<Wait> Roll(LC_Trov_Cmd_Varnok reply)
    {
        foreach (var marker in m_WinNumberFlash)
            marker.Shown = false;
        for (var cell = 0; cell < reply.TypeImgID.Length; cell++)
        {
            var symbol = (Trov_CardType)reply.TypeImgID[cell];
            var isKnown = symbol < Trov_CardType.Exit;
            var stopSeconds = FirstStopSeconds + SecondsPerCell * cell;
            if (isKnown)
                m_CardList.Roll(cell, symbol, stopSeconds);
        }
        m_GameNumbers.Text = $"{RoleTrov.Instance.PlayNumber}";
        m_MoveScript!.StartMove(reply.StopPosition);
        yield return Wait.Until(() => !m_MoveScript.IsMoving);
    }

    /// <summary>Returns the indexes of the markers for all that was won; empty if nothing was.</summary>
    private static int[] MarkersOf(byte[] cells, Trov_CardType symbol)
    {
        var hits = Array.ConvertAll(cells, cell => cell == (byte)symbol);
        if (!hits.Contains(true))
            return [];
        return hits switch
        {
            [true, true, true, true] => [(int)symbol, Four],
            [true, true, true, _] => [(int)symbol, ThreeLeft],
            [_, true, true, true] => [(int)symbol, ThreeRight],
            _ => [(int)symbol],
        };
    }

    private IEnumerable<Wait> Celebrate(byte[] cells, Trov_CardType symbol, int[] markers)
    {
        // The symbols' sounds follow each other.
        GlobalAudioMgr.Instance.PlayOrdianryMusic(Trov_Trov + (int)symbol);
        var hits = new List<byte>();
        for (var cell = 0; cell < cells.Length; cell++)
            if (cells[cell] == (byte)symbol)
                hits.Add((byte)cell);
        m_CardList.GreyOutOthers(hits);
        foreach (var cell in hits)
            m_CardList.AnimateSymbol(cell, isAlone: false);

        var start = m_Time;
        while (m_Time < start + FlashSeconds)
        {
            yield return Wait.Frame;
            var blinks = (int)((m_Time - start) / BlinkSeconds);
            ShowMarkers(blinks % 2 == 0);
        }
        ShowMarkers(true);
        yield return Wait.Until(() => m_Time >= start + WinSeconds);
        m_CardList.GreyOutOthers(null);

        void ShowMarkers(bool isOn)
        {
            foreach (var marker in markers)
                m_WinNumberFlash[marker].Shown = isOn;
        }
    }
}
