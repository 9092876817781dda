namespace Dorvane.Client.Config;

public sealed class tagFishUrl
{
    /// <summary>A secret text that signs web requests: it is hashed together with their parameters.</summary>
    public string getCodeMd5 = "";
}
