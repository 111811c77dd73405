# Runs all tests, or with --filter NAME some of them. With --accept it records all screens, levels, matches and layouts as
# they are now; with --accept --filter NAME only what those tests compare.
. "$PSScriptRoot/needs.ps1"
Assert-Sdk
$chosen = $args
if ($args[0] -eq '--accept') {
    $env:ACCEPT = 1
    $accept, $chosen = $args
    if (!$chosen) { $chosen = '--filter', 'Share=screens|Share=plays' }
}
# Without --tl:off, dotnet would show only failures in a terminal.
dotnet test tests -c Release --nologo --tl:off -v q --logger 'console;verbosity=minimal' @chosen
exit [int]!$?
