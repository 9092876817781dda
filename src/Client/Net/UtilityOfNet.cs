namespace Dorvane.Client.Net;

/// <summary>Extends <see cref="Utility"/> by the client's own IP address.</summary>
public static class UtilityOfNet
{
    extension(Utility)
    {
        /// <summary>
        /// The client's IP address as the web site saw it, or the one that GetClientIP found instead; empty if it is
        /// unknown.
        /// </summary>
        public static string ExternalIP
        {
            get => RunningClient.Current.Get<OwnAddress>().Text;
            set => RunningClient.Current.Get<OwnAddress>().Text = value;
        }

        /// <summary>
        /// The client's public IP address or, if the web site hasn't reported one, that of a network card. Empty
        /// without a network; the next call then looks again.
        /// </summary>
        public static string GetClientIP()
        {
            if (Utility.ExternalIP.Length == 0)
                Utility.ExternalIP = IPManager.GetIP(ADDRESSFAM.IPv4) ?? "";
            return Utility.ExternalIP;
        }
    }

    private sealed class OwnAddress
    {
        public string Text = "";
    }
}
