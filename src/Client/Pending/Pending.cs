#pragma warning disable
// Stand-ins for classes that are being written right now: whoever brings the real one deletes its line here.
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Net
{
    public class FTPClient : Singleton<FTPClient> { public void GlobalInit() { } public void Update(float d) { } }
    public class BestProxy { public static IEnumerable<Wait> EnumBestProxyServer() { yield break; } }
}

namespace Dorvane.Client.Config
{
    public class FishConfig : Singleton<FishConfig>
    {
        public FishUpdate m_FishUpdate = new();
        public ItemInfo m_ItemInfo = new();
        public void FishConfigClear() { }
        public tagRewardOnce? GetRewardOnceByID(ushort id) => null;
        public class FishUpdate { public uint ReUpdateTime = 800; }
        public class ItemInfo { public Dictionary<uint, Item> m_ItemMap = []; }
        public class Item { public string ItemIcon = "", ItemName = ""; }
        public MatchInfo m_MatchInfo = new(); public class MatchInfo { public Dictionary<byte, Month> m_MonthStr = []; } public class Month { public string MonthName = ""; }
        public HongBao m_HongBaoConfig = new(); public class HongBao { public uint ShowMedalRate = 100; }
        public uint GetWriteSec() => 18000;
    }
    public class tagRewardOnce { public List<tagItemOnce> RewardItemVec = []; }
    public class tagItemOnce { public uint ItemID, LastMin; }
    public class ServerSetting : Singleton<ServerSetting> { public bool IS_TEST; public string Website_Original = "", RunFtp = "", VERSION_DIR = "", ReporterIP = ""; public ushort ReporterPort; public uint AppVersion; public void GlobalInit() { } public bool Init() => true; }
    public class LocalSetting : Singleton<LocalSetting> { public bool Init() => true; }
    public class LauncherSetting { public static ushort ItemOf(byte b) => 0; }
    public class ExtraSetting : Singleton<ExtraSetting> { public uint Rate(int i) => 0; public uint UnlockCost(int i) => 0; }
    public class FinishedText { public static (string Name, string Icon)? Find(uint a, uint b) => null; }
}

namespace Dorvane.Client.Config
{
    public enum DiamondType { GoldKey }
}
