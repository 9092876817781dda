using System.Globalization;
using System.Security.Cryptography;

namespace Dorvane.LocalHall.Features;

/// <summary>The codes by which players prove their phones. No text message leaves this machine: the page that is asked for one tells it, and only this machine can ask.</summary>
public sealed class PhoneCodes : Feature
{
    private const int Tries = 5;
    private const long GoodFor = 10 * 60;

    private readonly Dictionary<ulong, (uint Code, long Until, int Tries)> m_Codes = [];

    public PhoneCodes(Hall hall) : base(hall) => OnPage("/api/sms/index", call =>
    {
        if (!ulong.TryParse(call["mobile"], NumberStyles.None, CultureInfo.InvariantCulture, out var phone) || phone == 0)
            return """{"Status":"0"}""";
        var code = Send(phone);
        return $$"""{"Status":"1","Message":"{{(hall.SpeaksEnglish ? $"A text message for {phone}: your code is {code}." : $"{phone} 收到短信：验证码 {code}")}}"}""";
    });

    /// <summary>A new code. It ends the one before.</summary>
    public uint Send(ulong phone)
    {
        var code = (uint)RandomNumberGenerator.GetInt32(1000, 10_000);
        m_Codes[phone] = (code, Hall.Now + GoodFor, Tries);
        LastPhone = phone;
        return code;
    }

    /// <summary>The phone that a code was sent to last; 0 for none.</summary>
    public ulong LastPhone { get; private set; }

    /// <summary>Whether the code is the one that was sent last. It is good once, for a while, and not for guessing.</summary>
    public bool Proves(ulong phone, uint code)
    {
        if (!m_Codes.Remove(phone, out var sent) || Hall.Now > sent.Until)
            return false;
        if (sent.Code == code)
            return true;
        if (sent.Tries > 1)
            m_Codes[phone] = sent with { Tries = sent.Tries - 1 };
        return false;
    }
}
