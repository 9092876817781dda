using System.Globalization;
using System.Text;

namespace Dorvane.LocalHall;

/// <summary>No text message leaves this machine: a phone always has the same code, and the log tells it.</summary>
public static class PhoneCodes
{
    public static uint Of(ulong phone) => 1000 + Crc.Crc32(Encoding.ASCII.GetBytes(phone.ToString(CultureInfo.InvariantCulture))) % 9000;
}
