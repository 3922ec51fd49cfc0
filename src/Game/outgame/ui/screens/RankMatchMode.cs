/*
 * Two rank match modes; an unset value is NORMAL, being zero.
 */
namespace Main.Common;

public enum RankMatchMode { NORMAL, ENJOY }
