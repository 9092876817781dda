using System.Globalization;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// The codes with which players prove their phone numbers. No text message is sent: the client requests a code from the
/// web site, whose reply contains it. Only this machine can reach the web site.
/// </summary>
public sealed class PhoneCodes : Feature
{
    private const int Tries = 5;
    private const int MostOpen = 4000;
    private const long SecondsValid = 10 * 60;
    private const long Minute = 60;

    private readonly Dictionary<uint, (ulong Phone, long Until)> m_Codes = [];

    /// <summary>
    /// Number of wrong codes, by player or connection. Entries of closed connections disappear by themselves.
    /// </summary>
    private readonly ConditionalWeakTable<object, Mistakes> m_Mistakes = [];

    public PhoneCodes(Hall hall)
        : base(hall) => OnPage("/api/sms/index", SendFor);

    private string SendFor(Question call)
    {
        var isNumber = ulong.TryParse(call["mobile"], NumberStyles.None, CultureInfo.InvariantCulture, out var phone);
        if (!isNumber || !FishDataInfo.IsCanUsePhone(phone))
            return """{"Status":"0"}""";

        var code = Send(phone);
        var message = Hall.SpeaksEnglish
            ? $"A text message for {phone}: your code is {code}."
            : $"{phone} 收到短信：验证码 {code}";
        return $$"""{"Status":"1","Message":"{{message}}"}""";
    }

    /// <summary>
    /// Returns a code for a phone, different from all others in use. It isn't really sent: the caller shows it. Until
    /// it is used or expires, further calls return the same one: otherwise anybody who knows the number could make it
    /// invalid.
    /// </summary>
    public uint Send(ulong phone)
    {
        // Looks for the phone's present code, and drops expired ones on the way.
        foreach (var (code, sent) in m_Codes)
        {
            if (Hall.Now > sent.Until)
            {
                m_Codes.Remove(code);
            }
            else if (sent.Phone == phone)
            {
                m_Codes[code] = (phone, Hall.Now + SecondsValid);
                return code;
            }
        }

        if (m_Codes.Count >= MostOpen)
        {
            var oldest = m_Codes.MinBy(static sent => sent.Value.Until);
            m_Codes.Remove(oldest.Key);
        }

        while (true)
        {
            var code = (uint)RandomNumberGenerator.GetInt32(1000, 10_000);
            if (m_Codes.TryAdd(code, (phone, Hall.Now + SecondsValid)))
                return code;
        }
    }

    /// <summary>
    /// Whether a code is the one that was sent to the phone. Each works once and expires after some minutes. After
    /// several wrong codes, further ones are refused for a time.
    /// </summary>
    /// <param name="who">The player, or the connection of a user who hasn't logged on yet.</param>
    public bool Proves(object who, ulong phone, uint code) => TakeCode(who, code, phone) != 0;

    /// <summary>
    /// Accepts a code from a player who doesn't name his phone. Returns the phone to which it was sent; 0 if the code
    /// isn't accepted.
    /// </summary>
    public ulong TakeCode(Player who, uint code) => TakeCode(who, code, phone: null);

    /// <summary>Uses up a code. Returns the phone to which it was sent; 0 if the code isn't accepted.</summary>
    /// <param name="phone">The phone that the code must belong to; null for any.</param>
    private ulong TakeCode(object who, uint code, ulong? phone)
    {
        var mistakes = m_Mistakes.GetOrCreateValue(who);
        if (Hall.Now > mistakes.Until)
            mistakes.Sum = 0;
        var isKnown = m_Codes.TryGetValue(code, out var sent);
        var isInUse = isKnown && Hall.Now <= sent.Until;
        var isForPhone = phone is null || phone == sent.Phone;
        var mayTry = mistakes.Sum < Tries;
        if (isInUse && isForPhone && mayTry)
        {
            m_Codes.Remove(code);
            return sent.Phone;
        }
        // A player who is logged on is blocked for longer: he needn't name the phone, so by guessing codes he could
        // find out the phone numbers of others. Before the log-on guessing is useless, since a user who has to name the
        // phone can just as well request its code.
        var isLoggedOn = who is Player;
        var blockedSeconds = isLoggedOn ? SecondsValid : Minute;
        if (mistakes.Sum == 0)
            mistakes.Until = Hall.Now + blockedSeconds;
        mistakes.Sum++;
        return 0;
    }

    private sealed class Mistakes
    {
        public int Sum { get; set; }

        public long Until { get; set; }
    }
}
