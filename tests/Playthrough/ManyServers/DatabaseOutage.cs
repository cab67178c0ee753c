using System.Diagnostics;
using Npgsql;

namespace Playthrough.ManyServers;

/// <summary>Stops the database on this computer as a power failure would, and starts it again.</summary>
internal static class DatabaseOutage
{
    /// <param name="address">The address of the database, with the rights of an administrator.</param>
    public static async Task Make(string address, TimeSpan length)
    {
        string program, folder;
        await using (var source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(address) { Pooling = false }))
        await using (var question = source.CreateCommand(
            "select setting || '/pg_ctl', current_setting('data_directory') from pg_config where name = 'BINDIR'"))
        await using (var answer = await question.ExecuteReaderAsync())
        {
            await answer.ReadAsync();
            (program, folder) = (answer.GetString(0), answer.GetString(1));
        }
        await Control("stop", "--mode", "immediate");
        await Task.Delay(length);
        await Control("restart", "--log", Path.Combine(folder, "log")); // uses the same options as before

        async Task Control(params string[] what)
        {
            using var control = Process.Start(new ProcessStartInfo("runuser",
                ["-u", "postgres", "--", program, "--silent", "--pgdata", folder, .. what])
            {
                WorkingDirectory = "/", RedirectStandardError = true,
            })!;
            var complaint = await control.StandardError.ReadToEndAsync();
            await control.WaitForExitAsync();
            if (control.ExitCode != 0) throw new InvalidOperationException($"The command {what[0]} for the database failed: {complaint}");
        }
    }
}
