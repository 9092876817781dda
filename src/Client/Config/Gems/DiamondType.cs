namespace Dorvane.Client.Config;

/// <summary>What a cell of the gem game holds. Each of the game's three levels has five gems of its own.</summary>
public enum DiamondType
{
    None = -2,
    FAKE_GEM = -1,
    GoldKey = 0,
    BAI_YU = 1,
    BI_YU = 2,
    MO_YU = 3,
    MA_NAO = 4,
    HU_PO = 5,
    ZU_MU_LV = 6,
    MAO_YAN_SHI = 7,
    ZI_SHUI_JING = 8,
    FEI_CUI = 9,
    ZHEN_ZHU = 10,
    HONG_BAO_SHI = 11,
    LV_BAO_SHI = 12,
    HUANG_BAO_SHI = 13,
    LAN_BAO_SHI = 14,
    ZUAN_SHI = 15,
}
