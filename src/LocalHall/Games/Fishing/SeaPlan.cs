using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Which fish swim in a room, and how often. The numbers are the average seconds from one launch of that size to the
/// next; 0 for never.
/// </summary>
/// <param name="Guests">Kinds of fish that come more often than others of their size, and how many times as
/// often.</param>
public sealed record SeaPlan(
    float Small,
    float Middle,
    float Great,
    float Giant,
    float Packet,
    IReadOnlyDictionary<byte, byte> Guests
)
{
    public static SeaPlan Read(XElement sea, byte room)
    {
        var plan = sea.Elements("Room").FirstOrDefault(plan => plan.U8("ID") == room)
            ?? throw new ConfigFault($"HallSea has no room {room}");
        var guests = plan.Elements("Guest");
        return new(
            plan.F32("Small"),
            plan.F32("Middle"),
            plan.F32("Great"),
            plan.F32("Giant"),
            plan.F32("Packet"),
            guests.ToDictionary(static guest => guest.U8("Fish"), static guest => guest.U8("Times"))
        );
    }

    public int TimesOf(byte kind) => Guests.GetValueOrDefault(kind, (byte)1);
}
