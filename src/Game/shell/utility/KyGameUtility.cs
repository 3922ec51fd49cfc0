namespace Vandrix;

/// <summary>Small rules that battles, cameras and screens share.</summary>
public static partial class KyGameUtility
{
    private const int HeroWhoAlwaysWins = 650;

    /// <summary>The hero that can beat every element during its special skill does so.</summary>
    public static bool CanMustWinAttributeType;

    /// <summary>What the element beats.</summary>
    public static EAttributeType GetAdvantageAttributeType(EAttributeType attribute) => attribute switch
    {
        EAttributeType.Fire => EAttributeType.Tree,
        EAttributeType.Water => EAttributeType.Fire,
        EAttributeType.Tree => EAttributeType.Water,
        _ => EAttributeType.None,
    };

    /// <summary>What beats the element.</summary>
    public static EAttributeType GetDisadvantageAttributeType(EAttributeType attribute) => attribute switch
    {
        EAttributeType.Fire => EAttributeType.Water,
        EAttributeType.Water => EAttributeType.Tree,
        EAttributeType.Tree => EAttributeType.Fire,
        _ => EAttributeType.None,
    };

    public static bool IsWinAttributeType(EAttributeType attacker, EAttributeType defender, KyBattleHeroControl? attackerHero)
    {
        if (CanMustWinAttributeType
            && attackerHero != null
            && attackerHero.HeroId == HeroWhoAlwaysWins
            && attackerHero.IsRemainSpecialSkillEndTime())
            return true;
        return defender != EAttributeType.None && GetAdvantageAttributeType(attacker) == defender;
    }

    /// <param name="bits">of an attack; the lowest one counts</param>
    public static EAttributeType ConvertAtkAttrToCardAttr(int bits) =>
        (bits & 1) != 0
            ? EAttributeType.Fire
            : (bits & 2) != 0 ? EAttributeType.Water : (bits & 4) != 0 ? EAttributeType.Tree : EAttributeType.None;

    public static int ConvertCardAttrToAtkAttr(EAttributeType attribute) => attribute switch
    {
        EAttributeType.Fire => 1,
        EAttributeType.Water => 2,
        EAttributeType.Tree => 4,
        _ => 0,
    };

    public static string GetAttributeText(EAttributeType attribute) => KyMasterDataText.GetText(attribute switch
    {
        EAttributeType.Fire => TEXT_ID_COMMON.TX_COMMON_ATTR_FIRE,
        EAttributeType.Water => TEXT_ID_COMMON.TX_COMMON_ATTR_WATER,
        EAttributeType.Tree => TEXT_ID_COMMON.TX_COMMON_ATTR_WOOD,
        _ => TEXT_ID_COMMON.TX_COMMON_ATTR_NONE,
    });

    /// <summary>A share of the way from one value to the other.</summary>
    public static float CalcGrowthParamFloat(float min, float max, float ratio) => (max - min) * ratio + min;

    /// <summary>How far a level has come on a growth curve, 0 to 1.</summary>
    public static float GetLevelGrowthRatio(int growthType, int level) =>
        Math.Clamp(KyMasterDataHeroLevel.GetRatioByIdLevel(growthType, KyGameDefine.GetLevelClamped(level)), 0, 1);

    /// <summary>Plays a voice at a place and moves the speaker's mouth to it.</summary>
    public static void PlayHeroVoiceRipSync(
        KyMasterDataSoundVoiceRecord? aRecord, Vector3 aPosition, KyHeroFaceTextureController? aHeroFaceController)
    {
        if (aRecord is null || aRecord.file.Length == 0) return;
        KyAudioManager.PlayVoice3D(aRecord.file, aPosition, 0, 0, null, false, 0, 0, false, 0);
        if (aHeroFaceController != null) aHeroFaceController.PlayLipSync(aRecord, 0, 0);
    }

    public static bool IsCustomBattle() =>
        KyGameStatus.IsValid && KyGameStatus.Instance.battleRoom is { battleType: common.BattleType.BATTLE_TYPE_CUSTOM };
    public static bool IsReplayOrSpectateBattle() => KyBattleController.IsReplayOrSpectate();

    /// <summary>How many others one may follow.</summary>
    /// <param name="followerNum">counts until the server has told its own number</param>
    public static int GetFollowLimit(int followerNum) =>
        KyMasterDataAll.Instance.GetMaxFollowNum(Main.CacheData.ObservableUserData.Highlight?.maxFollowerNum ?? followerNum);
}
