namespace Rules;

/// <summary>What one attack of the hero party does; the monsters of the design data are weighed by it.</summary>
public static class MonsterFight
{
    /// <summary>Hit points that one hero takes off a monster.</summary>
    public static int DamageTo(int heroAttack, int monsterDefence) => Math.Max(heroAttack * 10 - monsterDefence * 5, heroAttack);

    /// <summary>Hit points that a monster takes off each hero.</summary>
    public static int DamageFrom(int monsterAttack, int heroDefence) => Math.Max(monsterAttack * 5 - heroDefence * 2, monsterAttack);
}
