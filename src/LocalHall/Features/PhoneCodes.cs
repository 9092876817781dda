using System.Globalization;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Features;

/// <summary>The codes by which players prove their phones. No text message leaves this machine: the page that is asked for one tells it, and only this machine can ask.</summary>
public sealed class PhoneCodes : Feature
{
    private const int Tries = 5, MostOpen = 4000;
    private const long GoodFor = 10 * 60, Minute = 60;

    private readonly Dictionary<uint, (ulong Phone, long Until)> m_Codes = [];

    /// <summary>It forgets links that are gone.</summary>
    private readonly ConditionalWeakTable<object, Mistakes> m_Mistakes = [];

    public PhoneCodes(Hall hall) : base(hall) => OnPage("/api/sms/index", call =>
    {
        if (!ulong.TryParse(call["mobile"], NumberStyles.None, CultureInfo.InvariantCulture, out var phone) || !FishDataInfo.IsCanUsePhone(phone))
            return """{"Status":"0"}""";
        var code = Send(phone);
        return $$"""{"Status":"1","Message":"{{(hall.SpeaksEnglish ? $"A text message for {phone}: your code is {code}." : $"{phone} 收到短信：验证码 {code}")}}"}""";
    });

    /// <summary>A code that differs from all that others are typing. Until it is used, asking again brings the same one: whoever knows the number can't end it.</summary>
    public uint Send(ulong phone)
    {
        foreach (var (old, sent) in m_Codes)
            if (Hall.Now > sent.Until)
                m_Codes.Remove(old);
            else if (sent.Phone == phone)
            {
                m_Codes[old] = (phone, Hall.Now + GoodFor);
                return old;
            }
        if (m_Codes.Count >= MostOpen)
            m_Codes.Remove(m_Codes.MinBy(static sent => sent.Value.Until).Key);
        uint code;
        do
            code = (uint)RandomNumberGenerator.GetInt32(1000, 10_000);
        while (!m_Codes.TryAdd(code, (phone, Hall.Now + GoodFor)));
        return code;
    }

    /// <summary>Whether a code is the one that was sent to a phone. It is good once, for a while, and not for guessing: whoever types wrong ones is not heard for a time.</summary>
    /// <param name="who">The player; the link of somebody who is none yet.</param>
    public bool Proves(object who, ulong phone, uint code) => Take(who, code, phone) != 0;

    /// <summary>The same for who doesn't name his phone: it is the one that the code was sent to; 0 for none.</summary>
    public ulong Take(Player who, uint code) => Take(who, code, null);

    private ulong Take(object who, uint code, ulong? phone)
    {
        var mistakes = m_Mistakes.GetOrCreateValue(who);
        if (Hall.Now > mistakes.Until)
            mistakes.Sum = 0;
        if (mistakes.Sum < Tries && m_Codes.TryGetValue(code, out var sent) && Hall.Now <= sent.Until && (phone ?? sent.Phone) == sent.Phone)
        {
            m_Codes.Remove(code);
            return sent.Phone;
        }
        // Who logs on names the phone, and could as well ask for its code. A player could find the phones of others.
        if (mistakes.Sum++ == 0)
            mistakes.Until = Hall.Now + (who is Player ? GoodFor : Minute);
        return 0;
    }

    private sealed class Mistakes
    {
        public int Sum { get; set; }

        public long Until { get; set; }
    }
}
