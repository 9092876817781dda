using System.Buffers.Binary;

namespace Dorvane.Client.Player;

public sealed partial class RoleItem
{
    private const int FirstBuyHead = 4;
    private const int FirstBuyEntry = 8;

    private Dictionary<uint, bool>? m_FirstBuyBagItemDic;

    /// <summary>
    /// Goods of the skill shop, by their index there, whose purchase the player has confirmed once. He isn't asked
    /// again.
    /// </summary>
    private Dictionary<uint, bool> FirstBuyBagItemDic => m_FirstBuyBagItemDic ??= LoadFirstBuyBagItem();

    public bool IsNotFirstBuyBagItem(uint itemid) => FirstBuyBagItemDic.GetValueOrDefault(itemid);

    /// <summary>
    /// Remembers a purchase that the player has confirmed, until the client ends. It isn't added to the local file from
    /// which the list is read: that file belongs to the device, not to the player.
    /// </summary>
    public void AddFirstBuyBagItem(uint itemid) => FirstBuyBagItemDic[itemid] = true;

    private static Dictionary<uint, bool> LoadFirstBuyBagItem()
    {
        var bought = new Dictionary<uint, bool>();
        var name = RuntimeInfo.Instance.GetFirstBuyBagItemFileName();
        var file = RuntimeInfo.Instance.GetLocalFile(name) ?? [];
        if (file.Length < FirstBuyHead)
            return bought;
        // The count in the file may be wrong.
        var storedCount = BinaryPrimitives.ReadInt32LittleEndian(file);
        var mostEntries = (file.Length - FirstBuyHead) / FirstBuyEntry;
        var count = Math.Min(storedCount, mostEntries);
        for (var index = 0; index < count; index++)
        {
            var start = FirstBuyHead + index * FirstBuyEntry;
            var entry = file.AsSpan(start, FirstBuyEntry);
            var itemID = BinaryPrimitives.ReadUInt32LittleEndian(entry);
            var isBought = BinaryPrimitives.ReadInt32LittleEndian(entry[4..]) == 1;
            bought.TryAdd(itemID, isBought);
        }
        return bought;
    }
}
