using System.Text;

namespace Dorvane.Client.Core;

public sealed record TextAsset(string Name, byte[] Bytes)
{
    /// <summary>The content as UTF-8 text, without a byte-order mark.</summary>
    public string Text => Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');
}
