using System.Text;

namespace Dorvane.Client.Core;

public sealed record TextAsset(string Name, byte[] Bytes)
{
    /// <summary>UTF-8, without a byte-order mark.</summary>
    public string Text => Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');
}
