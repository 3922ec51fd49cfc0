namespace Vandrix;

/// <summary>The battle's tuning values. The battle manager takes some of them from the master data when a battle begins.</summary>
public sealed class KyBattleParam : Singleton<KyBattleParam>
{
    public static float HERO_LOOKIK_WEIGHT_INTER = 2;

    /// <summary>The playable area: the largest distances from the origin along x and z, and in y the lowest height.</summary>
    public Vector3 RESTRICTED_PARAM = new(float.MaxValue, float.MinValue, float.MaxValue);

    /// <summary>A capture that is about to succeed is not cancelled. Seconds.</summary>
    public float IGNORE_CANCEL_CAPTURE_LAND_LIMIT_TIME = 10, IGNORE_CANCEL_CAPTURE_LAND_REST_TIME = 0.5f;

    public float BATTLE_PACKET_RESEND_INTERVAL_TIME = 1;
    public bool BATTLE_POROROCCHO_WARP_ATTACK_NEW_DECISION;

    /// <summary>The client of the hero that is hit decides what is stolen from it.</summary>
    public bool BATTLE_STEAL_ATTACK_DECISION;

    public bool BATTLE_YUSYA_JUMPATTACK_FIX, BATTLE_REDOVIDA_WEAPONCHANGE_FIX, BATTLE_OBJID_SYNC_FIX_ALL;

    /// <summary>How much farther a target at the side counts than one straight ahead.</summary>
    public float AUTO_ATTACK_TARGET_ANGLE_PENALTY = 10;

    /// <summary>Half the cone in which a skill picks its target, in degrees.</summary>
    public float SKILL_TARGET_ANGLE_LIMIT = 50;

    /// <summary>A computer's hero that turns by more degrees does not dash.</summary>
    public float AI_IGNORE_INPUT_DASH_ANGLE_HALF = 60;
    public float AI_TARGET_UI_RANGE_RATIO = 2;

    /// <summary>Rates at which the camera follows.</summary>
    public float CAMERA_HERO_TELEPORT_INTER = 3, CAMERA_HERO_RESPAWN_INTER = 3, CAMERA_HERO_CHANGE_TARGET_POS_INTER = 3;
    public float CAMERA_HERO_LOOK_ROTATION_INTER = 15;

    /// <summary>Seconds that the camera stays on a finishing blow.</summary>
    public float CAMERA_HERO_FINISH_TIME = 1;

    /// <summary>The steepest slope that a hero walks up, in degrees.</summary>
    public float GROUND_LIMIT_ANGLE = 40;
    public float HERO_BACKWARD_MOVE_ANGLE = 150;
    public float HERO_PULL_POS_INTER = 6, HERO_PULL_POS_MARGIN = 1;

    /// <summary>A contact whose separation is below it is inside a wall.</summary>
    public float IN_WALL_THRESHOLD = -0.2f;

    /// <summary>Seconds that a land's barrier lasts after the last guard has left.</summary>
    public float CAPTURE_BARRIER_COOLDOWN_TIME = 8;
    public float CAPTURE_GUARD_AREA_SIZE_MIN = 2;
}
