/*
 * Sizes an image from the hero's special parameters and keeps it at the hero's feet, turned with
 * the aiming guide. Initialize registers this component with the player's skill range guide, whose
 * OnOpen and OnClose then switch the image, and AfterFrameStep moves root while the image is
 * enabled.
 */
namespace Vandrix;

/// <summary>A mark on the ground for the range of the companion's special, which shows while that special is aimed.</summary>
[StepOrder(100)]
public sealed class KyBattleHeroSkillRangeGb : Component, IGuiSkillRangeEventHandler
{
    private const float RootLift = 0.03f;

    [TemplateField(Required = true)] public Image image = null!;
    /// <summary>How far ahead of the hero it begins.</summary>
    public float offset = 1;

    private KyBattleHeroControl gbgControl = null!;
    private SceneObject root = null!;
    private bool isInited;

    public KyBattleHeroGbControl? gbControl { get; private set; }

    public void Initialize(KyBattleHeroControl gbg, KyBattleHeroGbControl gb, SceneObject rootObj)
    {
        gbgControl = gbg;
        gbControl = gb;
        root = rootObj;
        KySkillParamGrowth special = gbg.HeroReal.HeroSpecialParamGrowth;
        Transform.LocalScale = new Vector3(special.SkillParamLink!.area_param2, special.AreaRange, 1);
        // Half the range puts the near edge, not the middle, at offset. For an image one unit long
        // and centred on its pivot, a range of 6 and an offset of 1 put the centre at 4 and the
        // mark from 1 to 7.
        Transform.LocalPosition = new Vector3(0, special.AreaRange / 2 + offset, 0);
        gbg.BattlePlayer.m_guiSkillRange!.AddEventHandler(this);
        isInited = true;
    }

    public void OnOpen(int id)
    {
        // Other cards open the same guide, so the id is compared before the mark is touched.
        if (id == (int)MASTER_CARD_ID.SP_SKILL58) image.Enabled = true;
    }

    public void OnClose(int id)
    {
        if (id == (int)MASTER_CARD_ID.SP_SKILL58) image.Enabled = false;
    }

    protected override void AfterFrameStep()
    {
        if (!isInited || !image.Enabled || gbgControl == null) return;

        root.Transform.Position = gbgControl.Transform.Position + Vector3.UnitY * RootLift;
        root.Transform.EulerAngles = gbgControl.BattlePlayer.m_guiSkillRange!.GetCurrentRootRotation().ToEuler() + new Vector3(0, 180, 0);
    }
}
