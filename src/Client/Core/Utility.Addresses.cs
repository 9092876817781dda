using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Dorvane.Client.Core;

/// <summary>Converts IP addresses and versions for the servers, and identifies this installation to them.</summary>
public static partial class Utility
{
    private const uint Localhost = 0x7F000001;
    private const string NoDevice = "MAC_NONE";
    private const string WrongDevice = "device-code-is-invalid";

    /// <summary>
    /// Text of an IP address that a server sent: its first octet is in the lowest byte, unlike in
    /// <see cref="StringToIP"/>.
    /// </summary>
    public static string IPToString(uint ip) => $"{(byte)ip}.{(byte)(ip >> 8)}.{(byte)(ip >> 16)}.{(byte)(ip >> 24)}";

    /// <summary>
    /// The client's own IP address as the servers expect it: the first octet is in the highest byte, unlike in
    /// <see cref="IPToString"/>. 127.0.0.1 if the text is no IPv4 address.
    /// </summary>
    public static uint StringToIP(string text)
    {
        var parts = text.Split('.');
        if (parts.Length != 4)
            return NoAddress();

        var ip = 0u;
        foreach (var part in parts)
        {
            if (!uint.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out var number))
                return NoAddress();

            ip = (ip << 8) | number;
        }

        return ip;

        uint NoAddress()
        {
            LogMgr.Log("This is no address: " + text);
            return Localhost;
        }
    }

    /// <summary>
    /// Packs a version such as "1_2_3" into a number. Throws if one of the three parts is missing or isn't a number.
    /// </summary>
    public static uint VersionToUint(string text)
    {
        var parts = text.Split('_');
        return (Part(0) << 16) | (Part(1) << 8) | Part(2);

        uint Part(int index) => uint.Parse(parts[index], NumberStyles.None, CultureInfo.InvariantCulture);
    }

    public static string VerToStr(uint ver) => $"{(byte)(ver >> 16)}_{(byte)(ver >> 8)}_{(byte)ver}";

    public static string VerToDotStr(uint ver) => $"{(byte)(ver >> 16)}.{(byte)(ver >> 8)}.{(byte)ver}";

    /// <summary>
    /// ID of this installation. If it can't be read or stored, a fixed text takes its place, so that the player can log
    /// on all the same.
    /// </summary>
    public static string GetMacAddress()
    {
        try
        {
            var id = RunningClient.Current.Host.Device.Id;
            return string.IsNullOrEmpty(id) ? WrongDevice : id;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return NoDevice;
        }
    }

    /// <summary>
    /// Whether the text identifies one installation: false if it is empty or one of the fixed texts of clients without
    /// an ID.
    /// </summary>
    public static bool IsDevice(string name) => name is not ("" or NoDevice or WrongDevice);

    /// <summary>
    /// Password for an account that is registered by phone. The same installation and phone number always give the same
    /// password.
    /// </summary>
    public static string CalcPassword(string mobile)
    {
        var device = GetMacAddress();
        var digest = GetMd5(device + mobile);

        // The password begins with a number: the sum of three character codes.
        var sum = digest[3] + digest[17] + device[5];
        return $"{sum}D{digest[1]}{device[2]}{digest[8]}{device[4]}{digest[29]}";
    }

    /// <summary>MD5 digest of the UTF-8 text, as 32 lower-case hexadecimal digits.</summary>
    public static string GetMd5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
