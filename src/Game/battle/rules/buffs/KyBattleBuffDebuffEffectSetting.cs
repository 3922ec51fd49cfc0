namespace Vandrix;

/// <summary>How an effect is hidden together with its hero.</summary>
public enum BuffDebuffEffectHideType { ScaleOnly = 1, RendererOff = 2 }

/// <summary>An effect that loops on a hero while it holds certain buffs or debuffs, and where it hangs.</summary>
[TemplateRecord]
public sealed class KyBattleBuffDebuffEffectSetting
{
    public string effectName = "";

    /// <summary>What the player sees on the own hero, if that differs.</summary>
    public string manualEffectName = "";

    /// <summary>The costumes that have an effect of their own: its name ends in their number.</summary>
    public List<int> variations = [];

    /// <summary>It shows for these effects, and for all of the kind that scale a value.</summary>
    public List<MASTER_CARD_ID> effectIds = [];
    public EBuffOrDebuff kind;

    public BuffDebuffEffectHideType hideType = BuffDebuffEffectHideType.ScaleOnly;
    public bool IsAttachBone, IsAttachTransform;
    public string AttachBone = "", TransformName = "";

    /// <summary>Without a bone it hangs at this share of the hero's height.</summary>
    public float heightRatio;

    /// <summary>It lags behind this bone.</summary>
    public bool isFollowBone;
    public string followBone = "";
    public FollowFlag followFlag = FollowFlag.Y;
    public float followInter = 10;
    public bool isIgnoreFollowTimeScale;

    public string GetEffectNameOrVariationEffectName(bool manual, int variation)
    {
        if (manual && manualEffectName.Length > 0) return manualEffectName;
        return variations.Contains(variation) ? $"{effectName}_{variation:D2}" : effectName;
    }

    /// <summary>The hero that grows huge covers too much ground for anything to lag behind it.</summary>
    public float GetFollowInter(int heroId) => heroId == (int)MASTER_HERO_ID.DB00 ? 0 : followInter;

    /// <summary>What a hero always has is not shown.</summary>
    public bool Shows(KyBattleObjectBuffDebuff entry) => entry.IsEnable && entry.BuffArea != EBuffDebuffArea.PersonalPermanent
        && (effectIds.Contains(entry.Effect) || (entry.PotencyType != EBuffDebuffPotencyType.None && entry.BuffOrDebuff == kind));
}
