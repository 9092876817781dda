namespace Dorvane.Client.Net;

/// <summary>The client's own address, as the servers want it.</summary>
public static class UtilityOfNet
{
    extension(Utility)
    {
        /// <summary>The client's own address as the web site saw it. Empty as long as nobody knows it.</summary>
        public static string ExternalIP
        {
            get => RunningClient.Current.Get<OwnAddress>().Text;
            set => RunningClient.Current.Get<OwnAddress>().Text = value;
        }

        /// <summary>Where the web site has told none, the network card's. A machine without a network is asked again.</summary>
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
