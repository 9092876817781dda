using System.Numerics;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.LocalHall.Games.Fishing;

namespace Dorvane.Client.Tests;

/// <summary>
/// A fish table of the hall with several complete clients. They get all commands as bytes, but run in one thread and on
/// one clock, so that faults can be reproduced.
/// </summary>
internal sealed class SharedTable : IDisposable
{
    private const float Frame = 0.02f;

    private readonly List<Guest> m_Guests = [];

    /// <param name="untilWave">Seconds from the start until a wave sweeps the fish away.</param>
    public SharedTable(int seed, float untilWave, params byte[] seats)
    {
        Table = new(TableGuest.Rules, TableGuest.Rules.Room(0)!, new Random(seed), Switches, Log.Add, Post);
        while (Table.Sea.UntilWave > untilWave)
            Table.Sea.Step(0.1f);
        foreach (var seat in seats)
            Sit(seat);
    }

    public FishTable Table { get; }

    public TableSwitches Switches { get; } = new();

    /// <summary>Errors that the table has reported.</summary>
    public List<string> Log { get; } = [];

    public IReadOnlyList<Guest> Guests => m_Guests;

    public Guest Sit(byte seat, uint gold = 1_000_000)
    {
        var role = new tagRoleInfo
        {
            dwUserID = SeatedPlayer.UserOf(seat),
            NickName = "Guest of " + seat,
            wLevel = 1,
            dwGlobeNum = gold,
            CharmArray = new uint[FishDataInfo.MAX_CHARM_ITEMSUM],
        };
        role.RateValue.Value[0] = 0xFF;
        var guest = new Guest(new(seat, gold), new(seat, role, 0b111110));
        m_Guests.Add(guest);
        HangUp();
        Table.Sit(guest.Sitter);
        Table.Show(guest.Sitter, isNew: true);
        Table.ChangeRate(guest.Sitter, guest.Sitter.Rate);
        return guest;
    }

    /// <param name="act">Lets the guests act. Called before each step, with its number.</param>
    public void Play(float seconds, Action<int>? act = null)
    {
        for (var step = 0; step * Frame < seconds; step++)
        {
            act?.Invoke(step);
            Table.Step(Frame);
            m_Guests.ForEach(Pass);
        }
    }

    /// <summary>Runs the table without new shots until all bullets and coins have arrived.</summary>
    public void Rest()
    {
        for (var time = 0f; time < 16; time += Frame)
        {
            Table.Sea.Step(Frame);
            Table.Gunfire.Step(Frame);
            m_Guests.ForEach(Pass);
        }
    }

    /// <summary>
    /// Lets the others play on while a guest sees nothing. Afterwards the hall sends him the table's state again.
    /// </summary>
    /// <param name="isCut">True if the guest's connection was broken, false if his machine stood still.</param>
    public void Miss(Guest guest, float seconds, bool isCut)
    {
        var me = guest.Sitter;
        guest.IsAway = true;
        Play(seconds);
        guest.IsAway = false;
        guest.Player.Enter();
        guest.Player.Client.Step(seconds: seconds);
        if (isCut)
        {
            guest.Mail.Clear();
            guest.Scene.ResetScene(new JoinRoomData(0, me.Seat, me.LauncherType, 0, me.Rate, me.Energy), false);
        }
        Post(me.Role.dwUserID, NetCmdType.CMD_LC_ResetRoleInfo, new LC_Cmd_ResetRoleInfo { RoleInfo = me.Role });
        Table.Show(me, isNew: false);
    }

    public void Dispose() => m_Guests.ForEach(static guest => guest.Player.Dispose());

    /// <summary>
    /// Closes the active client's real connection without telling the client: nothing answers on it, so it would soon
    /// time out.
    /// </summary>
    public static void HangUp()
    {
        var net = NetServices.Instance;
        var scene = net.CmdHandler;
        net.CmdHandler = null;
        net.Disconnect();
        net.CmdHandler = scene;
    }

    private void Post(uint userID, NetCmdType id, NetCmdBase cmd)
    {
        if (m_Guests.Find(guest => guest.Sitter.Role.dwUserID == userID) is not { } guest)
            return;
        guest.Player.Enter();
        cmd.SetCmdType(id);
        var bytes = NetCmdHelper.CmdToBytes(new SendCmdPack(cmd, NetCmdMapping.GetTypeInfo(id)!.TypeHashCode), 0)!;
        guest.Mail.Enqueue((guest.Time, id, NetCmdHelper.ByteToCmd(bytes, 0, bytes.Length)!));
    }

    private static void Pass(Guest guest)
    {
        guest.Time += (uint)(Frame * 1000);
        if (guest.IsAway)
            return;
        while (guest.Mail.TryPeek(out var letter) && guest.Time - letter.Came >= guest.LagMs)
        {
            guest.Mail.Dequeue();
            guest.Player.Receive(letter.ID, letter.Cmd, guest.Time - letter.Came);
        }
        guest.Player.Enter();
        guest.Player.Client.Step(seconds: Frame);
    }

    public sealed class Guest(SeatedPlayer player, Sitter sitter)
    {
        public SeatedPlayer Player => player;

        public Sitter Sitter => sitter;

        public SceneLogic Scene { get; } = player.Scene;

        public Queue<(uint Came, NetCmdType ID, NetCmdBase Cmd)> Mail { get; } = new();

        /// <summary>Milliseconds between the arrival of a command and its handling by the guest's client.</summary>
        public uint LagMs { get; set; }

        public bool IsAway { get; set; }

        /// <summary>The guest's clock, in milliseconds.</summary>
        public uint Time { get; set; }

        /// <summary>Everybody's gold as this guest's client shows it, by server seat.</summary>
        public IEnumerable<(byte Seat, uint Gold)> Gold
        {
            get
            {
                Player.Enter();
                var golds = new List<(byte, uint)>();
                for (byte seat = 0; seat < 4; seat++)
                {
                    var clientSeat = SceneRuntime.ServerToClientSeat(seat);
                    if (Scene.PlayerMgr.GetPlayer(clientSeat) is not null)
                        golds.Add((seat, PlayerRole.Instance.GetPlayerGlobelBySeat(clientSeat)));
                }
                return golds;
            }
        }

        /// <summary>Where this guest's client shows each fish, by fish ID.</summary>
        public Dictionary<ushort, Vector2> Fish =>
            Scene
                .FishMgr.FishList.Where(static fish => !fish.IsDelay && fish.Time > 0)
                .ToDictionary(static fish => fish.FishID, static fish => fish.ScreenPos);
    }
}
