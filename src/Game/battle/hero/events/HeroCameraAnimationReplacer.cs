namespace Vandrix;

/// <summary>Which camera clips a hero's skill loads, and when one of them takes another's place.</summary>
[TemplateRecord]
public sealed class HeroCameraAnimationReplacer
{
    public enum ReplaceCond { None, Normal, ModeChange, SkillState }

    /// <summary>The files to load in place of the one of the hero's short name.</summary>
    public List<string> loadFileSuffixList = [];
    public ReplaceCond replaceCond;
    public string replaceKey = "";
    public string replaceValue = "";

    public bool HasLoadData() => loadFileSuffixList.Count > 0;
    public List<string> GetLoadDataList() => loadFileSuffixList;

    public static string GetAnimationCameraKey(string shortName, int animCameraIndex) =>
        animCameraIndex == 0 ? shortName : $"{shortName}_{animCameraIndex:00}";

    public static string GetAnimationCameraKey(KyBattleHeroControl control, int animCameraIndex)
    {
        string key = GetAnimationCameraKey(control.HeroReal.HeroRecordLink.file, animCameraIndex);
        if (control.View.OwnClips is not { } replacer || replacer.replaceKey != key) return key;
        bool isReplaced = replacer.replaceCond switch
        {
            ReplaceCond.None => false,
            ReplaceCond.SkillState => control.Hero.IsPreSpecialAttaking(),
            ReplaceCond.ModeChange => control.Hero.param_mode_change >= 1,
            _ => true,
        };
        return isReplaced ? replacer.replaceValue : key;
    }
}
