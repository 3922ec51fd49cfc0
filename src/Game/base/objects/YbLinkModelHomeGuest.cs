namespace Vandrix;

/// <summary>A guest on the home stage.</summary>
public sealed class YbLinkModelHomeGuest : YbLinkModel
{
    /// <summary>For the author's eyes.</summary>
    public int GuestHeroId;

    /// <summary>The first one with a template is shown.</summary>
    public List<GuestVariationLink> guestVariationLinkList = [];
    [NotInTemplate] public Animator? animator;

    [TemplateRecord]
    public sealed class GuestVariationLink
    {
        /// <summary>For the author's eyes.</summary>
        public int VariationNo;
        public SceneObject? template;
    }

    public override void GenerateSceneObject()
    {
        GuestVariationLink? shown = guestVariationLinkList.Find(static link => link.template != null);
        if (shown is not null) template_model = shown.template;
        base.GenerateSceneObject();
        if (InstancedSceneObject == null) return;
        animator = InstancedSceneObject.GetComponent<Animator>();
        if (animator != null) animator.SetTrigger("TrgGuestIdle");
        var bones = InstancedSceneObject.GetComponent<KyBattleHeroAnimation>();
        if (bones != null) bones.SetBoneScale("Character1_Hips", Vector3.Zero);
    }
}
