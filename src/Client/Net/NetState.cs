/*
 * Tells handlers how a connection changed; NetServices passes on only NET_DISCONNECT.
 */
namespace Dorvane.Client.Net;

public enum NetState
{
    NET_DISCONNECT,
    NET_CONNECTED,
    NET_ERROR,
}
