namespace Engine;

/// <summary>The bones that every human figure has, by the ends of their names: "Character1_Hips" is the hips.</summary>
public enum HumanBone
{
    Hips, Spine, Spine1, Spine2, Neck, Head,
    LeftShoulder, LeftArm, LeftForeArm, LeftHand, RightShoulder, RightArm, RightForeArm, RightHand,
    LeftUpLeg, LeftLeg, LeftFoot, LeftToeBase, RightUpLeg, RightLeg, RightFoot, RightToeBase,
}
