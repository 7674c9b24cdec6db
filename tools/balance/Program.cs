using Balance;

// Three lords live a month each, with the tables and rules as they are in this repository. One number: how many days.
int length = args is [var text] ? int.Parse(text) : 30;
string root = new Bake.Repository().Root;
Habit[] habits =
[
    new("20 minutes a day", 40, (0, 12), (11, 8)),
    new("an hour a day", 60, (0, 20), (5, 10), (11, 20), (14, 10)),
    new("keen", 120, (0, 30), (2, 20), (4, 20), (6, 20), (9, 20), (12, 30), (14, 20), (15.5, 20)),
];
int[] days = [1, 2, 3, 4, 5, 6, 7, 9, 11, 14, 17, 21, 24, 28, 30];
foreach (string report in habits.AsParallel().AsOrdered().Select(Play)) Console.WriteLine(report);

string Play(Habit habit)
{
    using var world = new World(1, root);
    var diary = new Diary(world, habit.Name);
    world.Do(turn => Chronicle.Begin(diary, turn));
    new Lord(world, diary, habit).Live(length);
    return diary.Report(days);
}
