@echo off
rem Runs all tests, or with --filter NAME some of them.
cd /d "%~dp0"
where dotnet >nul 2>nul || (echo Strikora needs the .NET SDK 10 or newer: see https://dotnet.microsoft.com/download & exit /b 1)
dotnet test tests -c Release --nologo -v q %*
