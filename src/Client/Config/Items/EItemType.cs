namespace Dorvane.Client.Config;

public enum EItemType : byte
{
    /// <summary>Gold.</summary>
    IT_Globel = 1,
    IT_Medal,
    IT_AchievementPoint,
    IT_Title,

    /// <summary>Diamonds.</summary>
    IT_Currey,
    IT_MonthSocre,

    /// <summary>Contest gold.</summary>
    IT_MonthGlobel,
    IT_Normal,
    IT_Skill,
    IT_Package,
    IT_Charm,
    IT_Giff,
    IT_Cannon,
    IT_OsCar,

    /// <summary>A prize that is sent by post.</summary>
    IT_Entity,
    IT_MonthCard,
    IT_GlobelBag,
    IT_Horn,
    IT_GoldBean,
    IT_WeixinHongBao,
}
