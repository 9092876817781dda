using System.Buffers.Binary;
using System.Text;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall;

/// <summary>Log-ons through other services, such as a chat app.</summary>
public sealed partial class Accounts
{
    /// <summary>
    /// Prefixes of the account names of players who log on through other services. A digest of the player's name at
    /// that service follows.
    /// </summary>
    private const string ChatApp = "WeiXin_";
    private const string PhoneApp = "tap_";
    private const string Facebook = "fb_";
    private const string Google = "gp_";

    private static readonly string[] m_Elsewhere = [ChatApp, PhoneApp, Facebook, Google];

    private void ListenToOtherServices()
    {
        OnLink<CL_Cmd_WeiXinLogon>(CMD_CL_WeiXinLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_WeiXinLogon, new LC_Cmd_WeiXinLogon { Result = true });
            AdmitFrom(ChatApp, session, cmd.CodeInfo, logOnType: 2, cmd.MacAddress);
        });
        OnLink<CL_Pkt_ShanYanLogon>(CMD_CL_ShanYanLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_ShanYanlLogon, new LC_Pkt_ShanYanLogon { Result = true });
            AdmitFrom(PhoneApp, session, cmd.CodeInfo, logOnType: 3, cmd.MacAddress);
        });
        OnLink<CL_Pkt_FacebookLogon>(CMD_CL_FacebookLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_FacebookLogon, new LC_Pkt_FacebookLogon { Result = true });
            AdmitFrom(Facebook, session, cmd.CodeInfo, logOnType: 3, cmd.MacAddress);
        });
        OnLink<CL_Pkt_GoogleLogon>(CMD_CL_GoogleLogon, (session, cmd) =>
        {
            session.Send(CMD_LC_GoogleLogon, new LC_Pkt_GoogleLogon { Result = true });
            AdmitFrom(Google, session, cmd.CodeInfo, logOnType: 3, cmd.MacAddress);
        });
    }

    /// <summary>
    /// Logs on a user of another service, without a password. His account's name is made from a digest of his name
    /// there.
    /// </summary>
    private void AdmitFrom(string service, Session session, TextList user, byte logOnType, string device)
    {
        var userName = FirstText(user);
        var digest = Utility.GetMd5(userName)[..12];
        var accountName = service + digest;
        var known = Find(accountName);
        if (known is null)
            session.Send(CMD_LC_RsgNewAccount, new LC_Cmd_RsgNewAccount { LogonType = logOnType });

        // Older halls let anybody choose a name with the prefix of a service. An account that was created that way has
        // a password and isn't open to users of services: it is somebody else's.
        var isAnothers = known is not null && !known.Account.IsOpenToServices;
        Player? player = null;
        if (userName.Length > 0 && !isAnothers)
            player = known ?? Add(accountName, []);
        Admit(session, player, known is null ? Registration : LogOn, device);
    }

    /// <summary>The first text of a command's list; empty if there is none.</summary>
    private static string FirstText(TextList list)
    {
        // Each text follows its length, which takes two bytes.
        if (list.Array is not { Length: > 2 } bytes)
            return "";
        var length = BinaryPrimitives.ReadUInt16LittleEndian(bytes);
        return Encoding.ASCII.GetString(bytes, 2, length);
    }
}
