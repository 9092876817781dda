using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Dorvane.Client.Core;

/// <summary>Addresses, versions and the device's name as the servers want them.</summary>
public static partial class Utility
{
    private const uint Localhost = 0x7F000001;
    private const string NoDevice = "MAC_NONE", WrongDevice = "device-code-is-invalid";

    /// <summary>The lowest byte comes first: so the servers send addresses.</summary>
    public static string IPToString(uint ip) => $"{(byte)ip}.{(byte)(ip >> 8)}.{(byte)(ip >> 16)}.{(byte)(ip >> 24)}";

    /// <summary>The first number goes to the highest byte: so the servers want the client's own. Unreadable texts give this machine's.</summary>
    public static uint StringToIP(string text)
    {
        var parts = text.Split('.');
        var ip = 0u;
        foreach (var part in parts)
        {
            if (parts.Length != 4 || !uint.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out var number))
            {
                LogMgr.Log("This is no address: " + text);
                return Localhost;
            }
            ip = ip << 8 | number;
        }
        return ip;
    }

    /// <summary>Text such as 1_2_3.</summary>
    public static uint VersionToUint(string text)
    {
        var parts = text.Split('_');
        uint Part(int index) => uint.Parse(parts[index], NumberStyles.None, CultureInfo.InvariantCulture);
        return Part(0) << 16 | Part(1) << 8 | Part(2);
    }

    public static string VerToStr(uint ver) => $"{(byte)(ver >> 16)}_{(byte)(ver >> 8)}_{(byte)ver}";

    public static string VerToDotStr(uint ver) => $"{(byte)(ver >> 16)}.{(byte)(ver >> 8)}.{(byte)ver}";

    /// <summary>The installation's name. Where it can't be kept, a fixed one: the log-on goes on without.</summary>
    public static string GetMacAddress()
    {
        try
        {
            return RunningClient.Current.Host.Device.Id is { Length: > 0 } id ? id : WrongDevice;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return NoDevice;
        }
    }

    /// <summary>Whether it is one installation's name, and not what all say that have none.</summary>
    public static bool IsDevice(string name) => name is not ("" or NoDevice or WrongDevice);

    /// <summary>The password of an account that was registered by phone: the same device and number always give the same one.</summary>
    public static string CalcPassword(string mobile)
    {
        var device = GetMacAddress();
        var digest = GetMd5(device + mobile);
        return $"{digest[3] + digest[17] + device[5]}D{digest[1]}{device[2]}{digest[8]}{device[4]}{digest[29]}";
    }

    /// <summary>32 lower-case hexadecimal digits.</summary>
    public static string GetMd5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
