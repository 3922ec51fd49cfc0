using System.Collections;

namespace Vandrix;

/// <summary>The mask of the first costume breaks when the hero comes back for the first time.</summary>
public sealed class MaskRule : HeroRule
{
    public override void Respawn()
    {
        if (Control.CostumeNo == 0 && Hero.GenerateCount == 2) Control.StartRoutine(BreakMask());
    }

    private IEnumerator BreakMask()
    {
        yield return null;
        Transform? head = Hero.HeroAnimation.FindTransform("Character1_Head");
        if (head == null) yield break;
        KyBattleFactory.CreateEffect("fx_fs00_mask_break", new Vector3(0, 0.05f, 0.075f), Quaternion.Identity, Vector3.One, 1, head, true);
        Hero.HeroAnimation.SetBoneScale("mask", Vector3.Zero);
        Control.SendSE("se_fs00_respawn02");
        Control.UpdateFaceUI();
    }
}
