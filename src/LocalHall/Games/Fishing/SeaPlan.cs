using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>What swims in a room, and how often. Times are seconds from one to the next; 0 for never.</summary>
/// <param name="Guests">Kinds that come so many times as often as others of their size.</param>
public sealed record SeaPlan(float Small, float Middle, float Great, float Giant, float Packet, IReadOnlyDictionary<byte, byte> Guests)
{
    public static SeaPlan Read(XElement sea, byte room)
    {
        var plan = sea.Elements("Room").FirstOrDefault(plan => plan.U8("ID") == room) ?? throw new ConfigFault($"HallSea has no room {room}");
        return new(
            plan.F32("Small"), plan.F32("Middle"), plan.F32("Great"), plan.F32("Giant"), plan.F32("Packet"),
            plan.Elements("Guest").ToDictionary(static guest => guest.U8("Fish"), static guest => guest.U8("Times")));
    }

    public int TimesOf(byte kind) => Guests.GetValueOrDefault(kind, (byte)1);
}
