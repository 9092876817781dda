namespace Dorvane.Client.Config;

public sealed class tagFishUrl
{
    /// <summary>Signs web requests.</summary>
    public string getCodeMd5 = "";
}
